import type { MyRanking, RankRow, RankTab } from '../../contract/records/event.ts';
import { accountById } from '../accounts/accounts.ts';
import { isFinal, isLastStage, type Contest, type Stage } from './contests.ts';
import { entryIn, hasFinished, keepEntry, playerIn, playersOf, type Entry, type Player } from './entries.ts';
import { groupsOfGrades, sourceOfGroup } from './gradeGroups.ts';
import { hasRobots, openNextRun, paperOf, rules, stateOf } from './matches.ts';
import { awaitsPublishing } from './publishing.ts';
import { refusal } from './refusal.ts';

interface Standing {
  /** Robots have none. */
  userId?: number;
  name: string;
  photo: string;
  points: number;
  /** With those of the stages before. */
  total: number;
  seconds: number;
}

function pupils(stage: Stage, run: number, group: number, earlier: Stage[]): Standing[] {
  return playersOf(stage, run).flatMap(([userId, player]) => {
    const info = accountById(userId)?.info;
    if (!info || player.group !== group || !hasFinished(stage, player)) return [];
    const { points, seconds } = player;
    const total = earlier.reduce((sum, one) => sum + (playerIn(one, userId)?.points ?? 0), points);
    return { userId, name: info.username, photo: info.photo, points, total, seconds };
  });
}

/** So many play in a grade group at least: robots fill it up, and go as children come. */
const fewest = 10;

function robots(stage: Stage, run: number, group: number, earlier: Stage[]): Standing[] {
  const state = stateOf(stage);
  if ((state.run === run && state.status === 0) || !hasRobots(stage, run)) return [];
  const children = playersOf(stage, run).filter(([, one]) => one.group === group && one.hasBegun).length;
  const needed = paperOf(stage, group, run).rivals.slice(0, Math.max(0, fewest - children));
  return needed.map(({ name, points, seconds }, place) => {
    const before = earlier.map((one) => paperOf(one, group).rivals[place]!.points);
    return { name, photo: '', points, total: before.reduce((sum, one) => sum + one, points), seconds };
  });
}

/** The players of a run by the points of some stages together, then by the time that they took for the last one. */
const ranked = (stage: Stage, run: number, group: number, earlier: Stage[]) =>
  [...pupils(stage, run, group, earlier), ...robots(stage, run, group, earlier)].toSorted(
    (one, two) => two.total - one.total || one.seconds - two.seconds,
  );

const stagesBefore = (stage: Stage) => {
  const { stages } = stage.contest;
  return stage.isAlwaysOpen ? [] : stages.slice(0, stages.indexOf(stage));
};

/** Everybody of a grade group who has finished a stage, in the order of his place. */
export const standingsOf = (stage: Stage, group: number) =>
  ranked(stage, stateOf(stage).run, group, stagesBefore(stage));

/** The earlier stages that count for the outcome of a stage. A final alone decides about its players. */
const countedFor = (stage: Stage) => (isFinal(stage) ? [] : stagesBefore(stage));

/** One stage leads on everybody who has finished it; of the last one the better half is promoted. */
const leadsOn = (stage: Stage, ranking: number, players: number) =>
  !rules.promotesNobody && (!isLastStage(stage) || ranking <= Math.ceil(players / 2));

type Outcome = Pick<Entry, 'ranking' | 'isPromoted'>;

/** How a match ended for a player; nothing is known before its organiser publishes the results. */
export function outcomeOf(
  stage: Stage,
  { run, group, ...known }: Pick<Player, 'run' | 'group'> & Outcome,
  player: number,
): Outcome {
  if (awaitsPublishing(stage, run)) return {};
  // Earlier versions kept no places, and the points of the earlier stages are gone by now.
  const earlier = run === stateOf(stage).run ? countedFor(stage) : [];
  const places = ranked(stage, run, group, earlier);
  const ranking = known.ranking ?? places.findIndex(({ userId }) => userId === player) + 1;
  return { ranking, isPromoted: known.isPromoted ?? leadsOn(stage, ranking, places.length) };
}

/** The pupils of a grade group who are promoted as the match stands now, published or not. */
export function promotedIn(stage: Stage, group: number) {
  const places = ranked(stage, stateOf(stage).run, group, countedFor(stage));
  const isPromoted = (userId: number, place: number) =>
    playerIn(stage, userId)?.isPromoted ?? leadsOn(stage, place + 1, places.length);
  return new Set(places.flatMap(({ userId }, place) => (userId && isPromoted(userId, place) ? userId : [])));
}

/** Keeps how a run has ended so far with the entries of those who have finished it. */
function keepOutcomes(stage: Stage, run: number) {
  const groups = new Set(playersOf(stage, run).map(([, { group }]) => group));
  for (const group of groups) {
    const places = ranked(stage, run, group, countedFor(stage));
    for (const [place, { userId }] of places.entries()) {
      const entry = userId && entryIn(stage, userId, run);
      if (!entry) continue;
      const { ranking = place + 1, isPromoted = leadsOn(stage, ranking, places.length) } = entry;
      keepEntry(userId, { ...entry, ranking, isPromoted });
    }
  }
}

/** With other words, and without the results so far. The players find theirs in their tracks, as they read them. */
export function beginAfresh(stage: Stage) {
  const { run } = stateOf(stage);
  // The points of this stage are about to leave the results of those after it.
  for (const later of stage.contest.stages.filter((one) => countedFor(one).includes(stage)))
    if (stateOf(later).status === 2) keepOutcomes(later, stateOf(later).run);
  openNextRun(stage);
  keepOutcomes(stage, run);
}

/** A tab for each grade group that takes part, the player's own first. */
export function rankTabs({ grades, stages }: Contest, ownGroup: number): RankTab[] {
  return groupsOfGrades(grades)
    .toSorted((one, two) => Number(two === ownGroup) - Number(one === ownGroup))
    .map((group) => ({
      id: group,
      title: sourceOfGroup(group).name,
      match_list: stages.map(({ id, name }) => ({ id, name, grades_id: group })),
    }));
}

export function rankPage(stage: Stage, group: number, player: number, page: number, limit: number) {
  if (!groupsOfGrades(stage.contest.grades).includes(group)) throw refusal('没有找到这个组别');
  const standings = standingsOf(stage, group);
  const rows = standings.map(({ name, photo, points, total }): RankRow => ({
    user_info: { photo, user_name: name },
    point: points,
    total_point: total,
  }));
  const place = standings.findIndex(({ userId }) => userId === player);
  const own = rows[place];
  const mine: MyRanking | undefined = own && {
    user_info: own.user_info,
    ranking: place + 1,
    total_point: own.point,
    event_point: own.total_point,
  };
  const start = (page - 1) * limit;
  return { user_list: rows.slice(start, start + limit), mine_ranking_info: mine };
}
