import type { UserInfo } from '../../contract/records/user.ts';
import { KeptMap, keptMaps, keptTables, newId, saved } from '../store/index.ts';
import { allStages, isFinal, type Stage } from './contests.ts';
import { groupOf } from './gradeGroups.ts';
import { rules, runOf, stateOf, takePaper } from './matches.ts';
import { knownGames, recordWords } from './paper.ts';
import { endForgotten, hasBegun, noteWords, openGame, pointsOf, secondsOf, type PlayedGame } from './play.ts';
import { hidesAnswers } from './progress.ts';
import { checkProfile } from './signUps.ts';

/** The data of a player in a match that rankings need. It contains no answers. */
export interface Player {
  /** The run of the match. */
  run: number;
  /** The number of the player in this run. */
  number: number;
  /** The id of the player's grade group. */
  group: number;
  hasBegun: boolean;
  handedInAt?: number;
  /** The player has seen the promotion, so later results cannot take it back. In a final the referee decides. */
  isPromoted?: boolean;
  /** The player has won the championship. */
  hasWon?: boolean;
  /**
   * The match of a final that the player has begun, by its id. It stays the same if the match is interrupted and the
   * player continues in a new one. Missing if the player has answered nothing until the end.
   */
  final?: number;
  /** The place in a run that is over. */
  ranking?: number;
  points: number;
  seconds: number;
}

/** The games of one player in one run of a match. */
export interface Entry extends Omit<Player, 'hasBegun' | 'points' | 'seconds'> {
  id: number;
  match: number;
  games: PlayedGame[];
  unknown?: PlayedGame[];
  /** An organiser or a referee led the match `final` when it began. */
  wasSupervised?: boolean;
  /** The sets of questions by the login of their device: whether that device can still submit its set. */
  sheets?: Record<number, 'open' | 'closed'>;
  /** When the last of these sets was opened or closed. */
  sheetsAt?: number;
}

/** Keys: the player, and then the entry's id. So the entries of one player can be read without those of all others. */
const entries = keptMaps<number, Entry>('entries', knownGames);
export const allEntries = (userId: number) => [...entries(userId).values()];

/** Keys: the run of a match, and then the player. */
const players = keptTables<Player>('players of matches');
const playersIn = (match: number, run: number) => players(`${match} ${run}`);

function keep(userId: number, entry: Entry) {
  const { id, match, run, number, group, games, handedInAt, isPromoted, hasWon, final, ranking } = entry;
  entries(userId).set(id, entry);
  playersIn(match, run).set(userId, {
    run,
    number,
    group,
    hasBegun: games.some(hasBegun),
    handedInAt,
    isPromoted,
    hasWon,
    final,
    ranking,
    points: pointsOf(games),
    seconds: secondsOf(games),
  });
}

/** Earlier versions stored the entries by match, and only the latest entry of each player. */
for (const match of allStages.keys()) {
  const earlier = new KeptMap<number, Entry>(['match entries', match], knownGames);
  for (const [userId, entry] of earlier) keep(userId, { ...entry, id: newId('entries'), match });
  if (earlier.size === 0) continue;
  earlier.clear();
  await saved();
}

export const latestEntry = ({ id }: Stage, userId: number) =>
  allEntries(userId).findLast(({ match }) => match === id);

/** The entry of a player in a run of a match, by default the current run. */
export const entryIn = (stage: Stage, userId: number, run = runOf(stage)) =>
  allEntries(userId).findLast((entry) => entry.match === stage.id && entry.run === run);

/** The games of a stage before the start. In a final the words are added one by one. */
export const freshGames = (stage: Stage, group: number) =>
  takePaper(stage, group).map((paper) => openGame(isFinal(stage) ? { ...paper, questions: [] } : paper));

export function openEntry(stage: Stage, player: UserInfo): Entry {
  const group = groupOf(player);
  const entry: Entry = {
    id: newId('entries'),
    match: stage.id,
    run: runOf(stage),
    number: playersOf(stage).length + 1,
    group,
    games: freshGames(stage, group),
  };
  keep(player.id, entry);
  return entry;
}

export function enter(stage: Stage, player: UserInfo): Entry {
  const known = entryIn(stage, player.id);
  if (known && endForgotten(known.games)) keepEntry(player.id, known);
  if (known) return known;
  checkProfile(player);
  const isFirst = !playersOf(stage).some(([, { group }]) => group === groupOf(player));
  const entry = openEntry(stage, player);
  if (isFirst) recordWords(entry.games);
  return entry;
}

/** Stores an entry after a change. */
export function keepEntry(userId: number, entry: Entry) {
  if (entry.games.every(({ status }) => status === 2)) entry.handedInAt ??= Date.now();
  if (!hidesAnswers(allStages.get(entry.match)!, entry, userId)) noteWords(userId, entry.games);
  keep(userId, entry);
}

/** All players in a run of a match, by default the current run. */
export const playersOf = (stage: Stage, run = runOf(stage)) => [...playersIn(stage.id, run)];

/** Whether the current run has any players. Reads only the first one. */
export const hasPlayers = (stage: Stage) => !playersIn(stage.id, runOf(stage))[Symbol.iterator]().next().done;

/** Whether a player has finished all games, or has played until the match was over. */
export function hasFinished(
  stage: Stage,
  { run, handedInAt, hasBegun }: Pick<Player, 'run' | 'handedInAt' | 'hasBegun'>,
) {
  return handedInAt !== undefined || (hasBegun && (run !== runOf(stage) || stateOf(stage).status === 2));
}

/** The data of a player in the current run of a match. */
export const playerIn = (stage: Stage, userId: number) => playersIn(stage.id, runOf(stage)).get(userId);

export function isDone(stage: Stage, userId: number) {
  const player = playerIn(stage, userId);
  return player !== undefined && hasFinished(stage, player);
}

/** The previous stage, if the player has not finished it yet. */
export function missingBefore(stage: Stage, userId: number) {
  const { stages: all } = stage.contest;
  const before = stage.isAlwaysOpen ? undefined : all[all.indexOf(stage) - 1];
  return before && isDone(before, userId) ? undefined : before;
}

/**
 * The players whom the referee has admitted to a final or removed from it. Keys: the run of the match, and then the
 * player.
 */
const admissions = keptMaps<number, boolean>('admissions to finals');
const admissionsTo = (stage: Stage, run = runOf(stage)) => admissions(`${stage.id} ${run}`);
export const admissionOf = (stage: Stage, userId: number, run?: number) =>
  admissionsTo(stage, run).get(userId);
/** A withdrawn player has neither a place nor a promotion in this run. The referee can undo it. */
export const isWithdrawn = (stage: Stage, userId: number, run?: number) =>
  admissionOf(stage, userId, run) === false;
export const admit = (stage: Stage, userId: number, isIn: boolean) =>
  void admissionsTo(stage).set(userId, isIn);

/** Whether a player may play a stage. Players who have finished a stage may play the next one. */
export const hasReached = (stage: Stage, userId: number) =>
  admissionOf(stage, userId) ??
  (!(rules.promotesNobody && stage.match_type !== 'jfcgs') && !missingBefore(stage, userId));
