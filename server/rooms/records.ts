import type { GameAlias } from '../../contract/games.ts';
import type { RoomRankEntry, RoomRequest } from '../../contract/records/room.ts';
import type { GroupInfo } from '../../contract/rooms.ts';
import { dateOf } from '../dates.ts';
import { note } from '../notebook/notebook.ts';
import { KeptMap, keptMaps, keptTables, moveRecords, newId } from '../store/index.ts';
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

interface Match {
  /** Its number, by which its answers are found; matches of earlier servers have none. */
  room?: number;
  gameId: number;
  at: number;
  points: number;
  /** Counts for the level of whoever has practised, but on no leaderboard. */
  isPractice?: boolean;
}

/** By pupil. */
const matches = keptMaps<number, Match>('matches in rooms');

export const roomMatchesOf = (pupil: number) => [...matches(pupil)].map(([id, match]) => ({ ...match, id }));

/** The sums of all pupils in a game, so that no leaderboard goes through all matches: of one day, or since ever. */
const earned = keptTables<number>('earned in rooms');
export const earnedIn = (gameId: number, date = 'ever') => earned(`${gameId} ${date}`);

function keepMatch(id: number, pupil: number, match: Match) {
  const { gameId, at, points, isPractice } = match;
  matches(pupil).set(id, match);
  if (isPractice || points === 0) return;
  for (const sums of [earnedIn(gameId), earnedIn(gameId, dateOf(at))])
    sums.set(pupil, (sums.get(pupil) ?? 0) + points);
}

/** Earlier servers had one list of matches, with the points of all their players. */
await moveRecords<number, Omit<Match, 'points'> & { points: [number, number][] }>(
  'match points',
  (id, { points, ...match }) => {
    for (const [pupil, own] of points) keepMatch(id, pupil, { ...match, points: own });
  },
);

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
  for (const [pupil, own] of points)
    keepMatch(matchId, pupil, { room: id, gameId: info.game_id, at, points: own, isPractice });
}

/** Puts the English words that pupils have answered in a match into their notebooks. */
export function noteWords({ answers = [] }: Outcome) {
  for (const { user_id, word, answer, ok_status } of answers)
    if (user_id > 0 && answer && findWord(word)) note(user_id, word, 'game', ok_status === 1);
}
