import type { MyRanking, RankRow, RankTab } from '../../contract/records/event.ts';
import { accountById } from '../accounts/accounts.ts';
import { isLastStage, type Contest, type Stage } from './contests.ts';
import { hasFinished, playerIn, playersOf, type Player } from './entries.ts';
import { groupsOfGrades, sourceOfGroup } from './gradeGroups.ts';
import { hasRobots, paperOf, rules, stateOf } from './matches.ts';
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

/** More points are better, then less time. */
const ranked = (standings: Standing[], by: 'points' | 'total') =>
  standings.toSorted((one, two) => two[by] - one[by] || one.seconds - two.seconds);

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

/** Everybody of a grade group who has finished a stage, in the order of his place. */
export function standingsOf(stage: Stage, group: number) {
  const { stages } = stage.contest;
  const { run } = stateOf(stage);
  const earlier = stage.isAlwaysOpen ? [] : stages.slice(0, stages.indexOf(stage));
  return ranked([...pupils(stage, run, group, earlier), ...robots(stage, run, group, earlier)], 'total');
}

/** The same by this stage alone, also in one of its earlier runs. */
const placesIn = (stage: Stage, run: number, group: number) =>
  ranked([...pupils(stage, run, group, []), ...robots(stage, run, group, [])], 'points');

/** One stage leads on everybody who has finished it; of the last one the better half is promoted. */
const leadsOn = (stage: Stage, ranking: number, players: number) =>
  !rules.promotesNobody && (!isLastStage(stage) || ranking <= Math.ceil(players / 2));

/** How a match ended for a player; nothing is known before its organiser publishes the results. */
export function outcomeOf(
  stage: Stage,
  { run, group, isPromoted }: Pick<Player, 'run' | 'group' | 'isPromoted'>,
  player: number,
): { ranking?: number; isPromoted?: boolean } {
  if (awaitsPublishing(stage, run)) return {};
  const places = placesIn(stage, run, group);
  const ranking = places.findIndex(({ userId }) => userId === player) + 1;
  return { ranking, isPromoted: isPromoted ?? leadsOn(stage, ranking, places.length) };
}

/** The pupils of a grade group who are promoted as the match stands now, published or not. */
export function promotedIn(stage: Stage, group: number) {
  const places = placesIn(stage, stateOf(stage).run, group);
  const isPromoted = (userId: number, place: number) =>
    playerIn(stage, userId)?.isPromoted ?? leadsOn(stage, place + 1, places.length);
  return new Set(places.flatMap(({ userId }, place) => (userId && isPromoted(userId, place) ? userId : [])));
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
