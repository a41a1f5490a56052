import { isSeries, type Stage } from './contests.ts';
import type { Entry } from './entries.ts';
import { dayOf, stateOf, today } from './matches.ts';
import { hasBegun, pointsOf, type PlayedGame } from './play.ts';

/*
 * This file decides what a player can still do in a match, and when the player can see the right answers. Rankings and
 * promotions do not wait for the last answer: they use `hasFinished`.
 *
 * In a series, any pupil who knows a player's phone number can check in as this player. So each login has a sheet of its
 * own for the player. Submitting one sheet does not close those that other devices have already opened, and the best
 * sheet counts.
 */

/** The state of a match for one player. "missed": the match has ended without this player. */
export type Progress = 'waiting' | 'open' | 'done' | 'missed';

/** The same states as the numbers that the app uses. */
export const statusOf = { waiting: 0, open: 1, done: 2, missed: 2 } as const satisfies Record<
  Progress,
  number
>;

const minute = 60_000;

/**
 * Whether it is too late for further answers. After the end of a match, players have time to finish their games, even
 * with a bad connection.
 */
export function isTooLate(stage: Stage, games: PlayedGame[]) {
  const { status, endedAt = 0, isCalledIn } = stateOf(stage);
  const toPlay = games.reduce((sum, { seconds, questions }) => sum + (seconds + 5) * questions.length, 0);
  return status === 2 && Date.now() > endedAt + (isCalledIn ? 0 : toPlay * 1000) + 10 * minute;
}

/** Whether the player has seen right answers of this match, in the results or in the notebook. */
export const knowsAnswers = ({ games }: Entry) =>
  games.every(({ isSolved }) => isSolved) ||
  games.some(({ answers }) => answers.some(({ isNoted }) => isNoted));

/**
 * Whether further devices can get the questions. A set without points does not prevent this, unless the right answers
 * have been shown.
 */
export const takesNewSheets = (entry: Entry) =>
  !entry.handedInAt || (pointsOf(entry.games) === 0 && !knowsAnswers(entry));

/** The games of a player in the state of one device. */
export function gamesOn(stage: Stage, entry: Entry, login: number): PlayedGame[] {
  const { games, handedInAt, sheets } = entry;
  const isOpen = sheets?.[login] === 'open' && !knowsAnswers(entry) && !isTooLate(stage, games);
  if (!handedInAt || !isOpen) return games;
  return games.map((game) => ({ ...game, status: 0, answers: [], endedAt: undefined, isSolved: false }));
}

/** The state of a match for a player on one device. A player who has begun before the end can finish. */
export function progressOn(stage: Stage, entry: Entry | undefined, login: number): Progress {
  const { run, status, isCalledIn } = stateOf(stage);
  if (entry && entry.run !== run) return 'done';
  const games = entry ? gamesOn(stage, entry, login) : [];
  if (entry && games.every((game) => game.status === 2)) return 'done';
  if (status !== 2) return status === 1 ? 'open' : 'waiting';
  const isPlaying = games.some((game) => game.isOpened || hasBegun(game));
  if (isPlaying && !isCalledIn && !isTooLate(stage, games)) return 'open';
  // If another device has submitted the answers, this one shows the points.
  return entry?.handedInAt || games.some(hasBegun) ? 'done' : 'missed';
}

/**
 * Whether the right answers stay hidden from a login. In a series, any user can check in as any player, to read the
 * answers before playing. So other logins see them only when no answer counts any more, because a match can last several
 * days. The player's own login sees them during a match, if it has submitted a set and no other device can still do so,
 * or else on the next day.
 */
export function hidesAnswers(stage: Stage, entry: Entry, player: number, login = player) {
  const { run, status } = stateOf(stage);
  const { games, handedInAt = 0, sheets, sheetsAt = handedInAt } = entry;
  if (!isSeries(stage.contest) || !sheets || entry.run !== run || isTooLate(stage, games)) return false;
  if (login !== player) return true;
  if (knowsAnswers(entry) || today() > dayOf(sheetsAt)) return false;
  if (Object.values(sheets).includes('open') || sheets[player] !== 'closed') return true;
  return status !== 2 && takesNewSheets(entry);
}
