import type { UserInfo } from '../../contract/records/user.ts';
import { KeptMap, keptMaps, keptTables, newId, saved } from '../store/index.ts';
import { isFinal, stages, type Stage } from './contests.ts';
import { groupOf } from './gradeGroups.ts';
import { rules, stateOf, takePaper } from './matches.ts';
import { knownGames, recordWords } from './paper.ts';
import { endForgotten, hasBegun, noteWords, openGame, pointsOf, secondsOf, type PlayedGame } from './play.ts';
import { hidesAnswers } from './progress.ts';

/** What everybody may know of a player in a match: rankings are made of it. */
export interface Player {
  /** The run of the match that he plays in. */
  run: number;
  /** His number among its players. */
  number: number;
  /** The id of his grade group. */
  group: number;
  hasBegun: boolean;
  handedInAt?: number;
  /** He has read that he is promoted, and stays so whoever comes after him. In a final the referee decides. */
  isPromoted?: boolean;
  /** His place in a run that is over. */
  ranking?: number;
  points: number;
  seconds: number;
}

/** What one player does in one run of a match. */
export interface Entry extends Omit<Player, 'hasBegun' | 'points' | 'seconds'> {
  id: number;
  match: number;
  games: PlayedGame[];
  unknown?: PlayedGame[];
  /** By the login on whose device it lies: the sets of questions that he can still hand in, and those that are done. */
  sheets?: Record<number, 'open' | 'closed'>;
  /** When the last of them was opened or closed. */
  sheetsAt?: number;
}

/** By the player, so that what he has played can be told without reading what all others have. */
const entries = keptMaps<number, Entry>('entries', knownGames);
export const allEntries = (userId: number) => [...entries(userId).values()];

/** By the run of a match, and the player. */
const players = keptTables<Player>('players of matches');
const playersIn = (match: number, run: number) => players(`${match} ${run}`);

function keep(userId: number, entry: Entry) {
  const { id, match, run, number, group, games, handedInAt, isPromoted, ranking } = entry;
  entries(userId).set(id, entry);
  playersIn(match, run).set(userId, {
    run,
    number,
    group,
    hasBegun: games.some(hasBegun),
    handedInAt,
    isPromoted,
    ranking,
    points: pointsOf(games),
    seconds: secondsOf(games),
  });
}

/** Earlier servers kept entries by match, and only the latest one of each player. */
for (const match of stages.keys()) {
  const earlier = new KeptMap<number, Entry>(['match entries', match], knownGames);
  for (const [userId, entry] of earlier) keep(userId, { ...entry, id: newId('entries'), match });
  if (earlier.size === 0) continue;
  earlier.clear();
  await saved();
}

export const latestEntry = ({ id }: Stage, userId: number) =>
  allEntries(userId).findLast(({ match }) => match === id);

/** What somebody does in a run of a match: in the present one, unless another is asked for. */
export const entryIn = (stage: Stage, userId: number, run = stateOf(stage).run) =>
  allEntries(userId).findLast((entry) => entry.match === stage.id && entry.run === run);

/** The games of a stage as nobody has begun them. In a final their words come one by one. */
export const freshGames = (stage: Stage, group: number) =>
  takePaper(stage, group).map((paper) => openGame(isFinal(stage) ? { ...paper, questions: [] } : paper));

export function openEntry(stage: Stage, player: UserInfo): Entry {
  const group = groupOf(player);
  const entry: Entry = {
    id: newId('entries'),
    match: stage.id,
    run: stateOf(stage).run,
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
  const isFirst = !playersOf(stage).some(([, { group }]) => group === groupOf(player));
  const entry = openEntry(stage, player);
  if (isFirst) recordWords(entry.games);
  return entry;
}

/** Keeps an entry after a change. */
export function keepEntry(userId: number, entry: Entry) {
  if (entry.games.every(({ status }) => status === 2)) entry.handedInAt ??= Date.now();
  if (!hidesAnswers(stages.get(entry.match)!, entry)) noteWords(userId, entry.games);
  keep(userId, entry);
}

/** All who play in a run of a match: in the present one, unless another is asked for. */
export const playersOf = (stage: Stage, run = stateOf(stage).run) => [...playersIn(stage.id, run)];

/** Whether anybody is in the present run, without going through all who are. */
export const hasPlayers = (stage: Stage) =>
  !playersIn(stage.id, stateOf(stage).run)[Symbol.iterator]().next().done;

/** Whoever has played to the end, or as far as the match went. */
export function hasFinished(
  stage: Stage,
  { run, handedInAt, hasBegun }: Pick<Player, 'run' | 'handedInAt' | 'hasBegun'>,
) {
  const state = stateOf(stage);
  return handedInAt !== undefined || (hasBegun && (state.status === 2 || state.run !== run));
}

/** How somebody stands in the present run of a match. */
export const playerIn = (stage: Stage, userId: number) => playersIn(stage.id, stateOf(stage).run).get(userId);

export function isDone(stage: Stage, userId: number) {
  const player = playerIn(stage, userId);
  return player !== undefined && hasFinished(stage, player);
}

/** The stage that somebody has to finish before he comes to this one. */
export function missingBefore(stage: Stage, userId: number) {
  const { stages: all } = stage.contest;
  const before = stage.isAlwaysOpen ? undefined : all[all.indexOf(stage) - 1];
  return before && isDone(before, userId) ? undefined : before;
}

/** Whom the referee has let into a final, or taken out of it. By the run of the match, and the player. */
const admissions = keptMaps<number, boolean>('admissions to finals');
const admissionsTo = (stage: Stage) => admissions(`${stage.id} ${stateOf(stage).run}`);
export const admissionOf = (stage: Stage, userId: number) => admissionsTo(stage).get(userId);
export const admit = (stage: Stage, userId: number, isIn: boolean) =>
  void admissionsTo(stage).set(userId, isIn);

/** Whoever has finished one stage goes on to the next. */
export const hasReached = (stage: Stage, userId: number) =>
  admissionOf(stage, userId) ??
  (!(rules.promotesNobody && stage.match_type !== 'jfcgs') && !missingBefore(stage, userId));
