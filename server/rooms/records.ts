import type { GameAlias } from '../../contract/records/game.ts';
import type { RoomRequest } from '../../contract/records/room.ts';
import type { GroupInfo } from '../../contract/rooms.ts';
import { KeptMap, keptMaps, newId } from '../store/index.ts';
import type { Outcome } from './outcome.ts';
import type { Room, RoomOptions } from './room.ts';

/** What a room that waits for its match needs to be there again when the server has been started anew. */
export interface WaitingRoom {
  alias: GameAlias;
  asked: Partial<RoomRequest>;
  options: Omit<RoomOptions, 'game' | 'rules' | 'source'>;
  /** User ids, the host first. */
  people: number[];
}

export const waitingRooms = new KeptMap<number, WaitingRoom>('waiting rooms');

/** Called whenever somebody has come or gone, or the match begins. */
export function keepRoom({ id, phase, people, options }: Room) {
  if (phase !== 'waiting' || people.length === 0) return void waitingRooms.delete(id);
  const { game, rules: _, source, ...plain } = options;
  const userIds = people.map(({ userId }) => userId);
  waitingRooms.set(id, { alias: game.alias, asked: source.asked, options: plain, people: userIds });
}

/** What pages ask about a match that is over. */
interface Result {
  info: GroupInfo;
  outcome?: Outcome;
}

/** By the room's number. */
const results = keptMaps<'result', Result>('match results');
export const resultOf = (id: number) => results(id).get('result');

interface Points {
  gameId: number;
  at: number;
  /** By user id. */
  points: [number, number][];
}

/** What every online match has brought its players. */
export const matchPoints = new KeptMap<number, Points>('match points');

export function keepResult({ id, info, outcome, isPractice, finishedAt }: Room) {
  results(id).set('result', { info, outcome });
  if (!outcome || isPractice) return;
  const points = outcome.ranking.map(({ user_id, score = 0, point = score }): [number, number] => [
    user_id,
    point,
  ]);
  matchPoints.set(newId('match points'), { gameId: info.game_id, at: finishedAt, points });
}
