import type { UserInfo } from '../../contract/records/user.ts';
import { keptMaps } from '../store/index.ts';
import type { Stage } from './contests.ts';
import { groupOf } from './gradeGroups.ts';
import { paperOf, rules, stateOf } from './matches.ts';
import { recordWords } from './paper.ts';
import { openGame, type PlayedGame } from './play.ts';

/** What one player does in one match. */
export interface Entry {
  /** The run of the match that he plays in. */
  run: number;
  /** His number among all players of the match. */
  number: number;
  /** The id of his grade group. */
  group: number;
  games: PlayedGame[];
  handedInAt?: number;
}

/** By the match and the player. An entry of an earlier run stays until the player comes back. */
const entries = keptMaps<number, Entry>('match entries');

export const latestEntry = ({ id }: Stage, userId: number) => entries(id).get(userId);

export function entryIn(stage: Stage, userId: number) {
  const entry = latestEntry(stage, userId);
  return entry?.run === stateOf(stage).run ? entry : undefined;
}

export function enter(stage: Stage, player: UserInfo): Entry {
  const known = entryIn(stage, player.id);
  if (known) return known;
  const group = groupOf(player);
  const all = entries(stage.id);
  const { games } = paperOf(stage, group);
  if (!entriesOf(stage).some(([, other]) => other.group === group)) recordWords(games);
  const entry: Entry = {
    run: stateOf(stage).run,
    number: all.get(player.id)?.number ?? all.size + 1,
    group,
    games: games.map(openGame),
  };
  all.set(player.id, entry);
  return entry;
}

/** Keeps an entry after a change. */
export function keepEntry({ id }: Stage, userId: number, entry: Entry) {
  if (entry.games.every(({ status }) => status === 2)) entry.handedInAt ??= Date.now();
  entries(id).set(userId, entry);
}

/** All who play in the present run of a match. */
export const entriesOf = (stage: Stage) =>
  [...entries(stage.id)].filter(([, { run }]) => run === stateOf(stage).run);

/** Whoever has played to the end, or as far as the match went. */
export const hasFinished = (stage: Stage, { handedInAt, games }: Entry) =>
  handedInAt !== undefined || (stateOf(stage).status === 2 && games.some(({ status }) => status > 0));

/** Whoever has finished one stage goes on to the next. */
export function hasReached(stage: Stage, userId: number) {
  if (rules.promotesNobody && stage.match_type !== 'jfcgs') return false;
  const { stages } = stage.contest;
  const before = stages[stages.indexOf(stage) - 1];
  if (stage.isAlwaysOpen || !before) return true;
  const entry = entryIn(before, userId);
  return entry !== undefined && hasFinished(before, entry);
}
