import type { GameAlias } from '../../contract/games.ts';
import type { RoomRankEntry, RoomRequest } from '../../contract/records/room.ts';
import type { GroupInfo } from '../../contract/rooms.ts';
import { dateOf } from '../dates.ts';
import { note } from '../notebook/notebook.ts';
import { KeptMap, keptMaps, keptTables, moveRecords, newId } from '../store/index.ts';
import { findWord } from '../words/index.ts';
import type { Outcome } from './outcome.ts';
import type { Room, RoomOptions } from './room.ts';

/** The data from which a waiting room is opened again after a restart. */
export interface WaitingRoom {
  alias: GameAlias;
  asked: Partial<RoomRequest>;
  options: Omit<RoomOptions, 'game' | 'rules' | 'source'>;
  /** User ids, the host first. */
  people: number[];
}

export const waitingRooms = new KeptMap<number, WaitingRoom>('waiting rooms');

/** Called when a player has come or gone, and when the match begins. */
export function keepRoom({ id, phase, people, options }: Room) {
  if (options.final) return;
  if (phase !== 'waiting' || people.length === 0) return void waitingRooms.delete(id);
  const { game, rules: _, source, final: __, ...plain } = options;
  const userIds = people.map(({ userId }) => userId);
  waitingRooms.set(id, { alias: game.alias, asked: source.asked, options: plain, people: userIds });
}

/** The data that pages request after a match. */
interface Result {
  info: GroupInfo;
  outcome?: Outcome;
}

/** The results by room number. */
const results = keptMaps<'result', Result>('match results');
export const resultOf = (id: number) => results(id).get('result');

interface Match {
  /** The number of the room, by which the answers are found. Matches from earlier versions of the server have none. */
  room?: number;
  gameId: number;
  at: number;
  points: number;
  /** Practice counts for the pupil's level, but on no leaderboard. */
  isPractice?: boolean;
}

/** The matches by pupil. */
const matches = keptMaps<number, Match>('matches in rooms');

export const roomMatchesOf = (pupil: number) => [...matches(pupil)].map(([id, match]) => ({ ...match, id }));

/**
 * The points of all pupils in a game, for one day or for all time. Leaderboards read these sums instead of all matches.
 */
const earned = keptTables<number>('earned in rooms');
export const earnedIn = (gameId: number, date = 'ever') => earned(`${gameId} ${date}`);

function keepMatch(id: number, pupil: number, match: Match) {
  const { gameId, at, points, isPractice } = match;
  matches(pupil).set(id, match);
  if (isPractice || points === 0) return;
  for (const sums of [earnedIn(gameId), earnedIn(gameId, dateOf(at))])
    sums.set(pupil, (sums.get(pupil) ?? 0) + points);
}

/** Earlier versions of the server had one list of matches, with the points of all their players. */
await moveRecords<number, Omit<Match, 'points'> & { points: [number, number][] }>(
  'match points',
  (id, { points, ...match }) => {
    for (const [pupil, own] of points) keepMatch(id, pupil, { ...match, points: own });
  },
);

/** `ranking` also has the points of a practice, which pages do not show. */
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
