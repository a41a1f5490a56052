import { dateOf } from '../dates.ts';
import { isSeries, type Stage } from './contests.ts';
import type { Entry } from './entries.ts';
import { stateOf } from './matches.ts';
import { hasBegun, pointsOf, type PlayedGame } from './play.ts';

/*
 * What a player may still do in a match, and when he may see the right answers. Rankings and the way to the next stage
 * do not wait for the last answer: they ask `hasFinished`.
 *
 * In a series anybody can check in as another player whose phone number he knows. So each login has its own sheet for a
 * player: one that is handed in leaves open those that lie on other devices by then, and the best of them counts.
 */

/** How a match stands for one player; "missed" is one that has ended without him. */
export type Progress = 'waiting' | 'open' | 'done' | 'missed';

/** The same as the app reads it. */
export const statusOf = { waiting: 0, open: 1, done: 2, missed: 2 } as const satisfies Record<
  Progress,
  number
>;

const minute = 60_000;

/** A player may finish his games after the end of the match, and his connection may be bad. */
export function isTooLate(stage: Stage, games: PlayedGame[]) {
  const { status, endedAt = 0, isCalledIn } = stateOf(stage);
  const toPlay = games.reduce((sum, { seconds, questions }) => sum + (seconds + 5) * questions.length, 0);
  return status === 2 && Date.now() > endedAt + (isCalledIn ? 0 : toPlay * 1000) + 10 * minute;
}

/** The player has seen what was right in his set, on the page of his results or in his notebook. */
export const knowsAnswers = ({ games }: Entry) =>
  games.every(({ isSolved }) => isSolved) ||
  games.some(({ answers }) => answers.some(({ isNoted }) => isNoted));

/** A set without a point keeps no other device out, as long as nobody has seen what was right. */
export const takesNewSheets = (entry: Entry) =>
  !entry.handedInAt || (pointsOf(entry.games) === 0 && !knowsAnswers(entry));

/** The games of a player as one of his devices knows them. */
export function gamesOn(stage: Stage, entry: Entry, login: number): PlayedGame[] {
  const { games, handedInAt, sheets } = entry;
  const isOpen = sheets?.[login] === 'open' && !knowsAnswers(entry) && !isTooLate(stage, games);
  if (!handedInAt || !isOpen) return games;
  return games.map((game) => ({ ...game, status: 0, answers: [], endedAt: undefined, isSolved: false }));
}

/** How a match stands for a player, as one device knows it. A player who has begun before the end may finish. */
export function progressOn(stage: Stage, entry: Entry | undefined, login: number): Progress {
  const { run, status, isCalledIn } = stateOf(stage);
  if (entry && entry.run !== run) return 'done';
  const games = entry ? gamesOn(stage, entry, login) : [];
  if (entry && games.every((game) => game.status === 2)) return 'done';
  if (status !== 2) return status === 1 ? 'open' : 'waiting';
  const isPlaying = games.some((game) => game.isOpened || hasBegun(game));
  if (isPlaying && !isCalledIn && !isTooLate(stage, games)) return 'open';
  // Another device may have handed in: this one can still do so, too, or show the points.
  return entry?.handedInAt || games.some(hasBegun) ? 'done' : 'missed';
}

/**
 * In a series the right answers wait until no other device can hand in a set for the player. Where nobody ends the
 * match, they wait until the day after the last sheet was opened or handed in.
 */
export function hidesAnswers(stage: Stage, entry: Entry) {
  const { run, status } = stateOf(stage);
  const { games, handedInAt = 0, sheets, sheetsAt = handedInAt } = entry;
  if (!isSeries(stage.contest) || !sheets || entry.run !== run) return false;
  if (knowsAnswers(entry) || isTooLate(stage, games) || dateOf(Date.now()) > dateOf(sheetsAt)) return false;
  return Object.values(sheets).includes('open') || (status !== 2 && takesNewSheets(entry));
}
