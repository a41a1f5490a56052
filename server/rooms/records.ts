import type { GameAlias } from '../../contract/records/game.ts';
import type { RoomRankEntry, RoomRequest } from '../../contract/records/room.ts';
import type { GroupInfo } from '../../contract/rooms.ts';
import { note } from '../notebook/notebook.ts';
import { KeptMap, keptMaps, newId } from '../store/index.ts';
import { findWord } from '../words/index.ts';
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
  if (options.final) return;
  if (phase !== 'waiting' || people.length === 0) return void waitingRooms.delete(id);
  const { game, rules: _, source, final: __, ...plain } = options;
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
  /** Its number, by which its answers are found; matches of earlier servers have none. */
  room?: number;
  gameId: number;
  at: number;
  /** By user id. */
  points: [number, number][];
  /** Counts for the level of whoever has practised, but on no leaderboard. */
  isPractice?: boolean;
}

/** What every match has brought its players. */
export const matchPoints = new KeptMap<number, Points>('match points');

/** The matches of each pupil. */
const matchesOf = new Map<number, [id: number, match: Points][]>();

function noteMatch(id: number, match: Points) {
  for (const [user] of match.points) {
    const own = matchesOf.get(user) ?? [];
    matchesOf.set(user, own);
    own.push([id, match]);
  }
}
for (const [id, match] of matchPoints) noteMatch(id, match);

/** What a pupil has played in rooms. */
export const roomMatchesOf = (pupil: number) =>
  (matchesOf.get(pupil) ?? []).map(([id, { points, ...match }]) => ({
    ...match,
    id,
    points: points.find(([user]) => user === pupil)![1],
  }));

/** The ranking has the points that pages do not show after practice. */
export function keepResult(
  { id, info, outcome, isPractice, finishedAt: at }: Room,
  ranking: RoomRankEntry[] = [],
) {
  results(id).set('result', { info, outcome });
  const points = ranking
    .map(({ user_id, score = 0, point = score }): [number, number] => [user_id, point])
    .filter(([user]) => user > 0);
  if (points.length === 0) return;
  const matchId = newId('match points');
  const match = { room: id, gameId: info.game_id, at, points, isPractice };
  matchPoints.set(matchId, match);
  noteMatch(matchId, match);
}

/** Puts the English words that pupils have answered in a match into their notebooks. */
export function noteWords({ answers = [] }: Outcome) {
  for (const { user_id, word, answer, ok_status } of answers)
    if (user_id > 0 && answer && findWord(word)) note(user_id, word, 'game', ok_status === 1);
}
