import type { MyRanking, RankRow, RankTab } from '../../contract/records/event.ts';
import { accountById } from '../accounts/accounts.ts';
import { isFinal, isLastStage, type Contest, type Stage } from './contests.ts';
import { entryIn, hasFinished, isWithdrawn, keepEntry, playerIn, playersOf, type Player } from './entries.ts';
import { groupsOfGrades, sourceOfGroup } from './gradeGroups.ts';
import { hasRobots, openNextRun, paperOf, rules, stateOf } from './matches.ts';
import { awaitsPublishing } from './publishing.ts';
import { refusal } from './refusal.ts';

interface Standing {
  /** Undefined for robots. */
  userId?: number;
  name: string;
  photo: string;
  points: number;
  /** The points including those of the previous stages. */
  total: number;
  seconds: number;
  /** The pupil has won the championship. */
  hasWon: boolean;
  /** The part of a pupil's outcome that is already decided. */
  decided?: Pick<Player, 'ranking' | 'isPromoted'>;
}

function pupils(stage: Stage, run: number, group: number, earlier: Stage[]): Standing[] {
  return playersOf(stage, run).flatMap(([userId, player]) => {
    const info = accountById(userId)?.info;
    if (!info || player.group !== group || !hasFinished(stage, player)) return [];
    const { points, seconds, hasWon = false } = player;
    const total = earlier.reduce((sum, one) => sum + (playerIn(one, userId)?.points ?? 0), points);
    return {
      userId,
      name: info.username,
      photo: info.photo,
      points,
      total,
      seconds,
      hasWon,
      decided: player,
    };
  });
}

function robots(stage: Stage, run: number, group: number, earlier: Stage[]): Standing[] {
  const state = stateOf(stage);
  if ((state.run === run && state.status === 0) || !hasRobots(stage, run)) return [];
  return paperOf(stage, group, run).rivals.map(({ name, points, seconds }, place) => {
    const before = earlier.map((one) => paperOf(one, group).rivals[place]!.points);
    const total = before.reduce((sum, one) => sum + one, points);
    return { name, photo: '', points, total, seconds, hasWon: false };
  });
}

/** The least number of places in a ranking. Robots take those that no pupil has taken yet. */
const fewest = 10;

/**
 * The players of a run, sorted by their points in several stages, and then by their time in the last one. The winners of
 * a final come first, because the referee can let a player go on after a wrong answer.
 */
function ranked(stage: Stage, run: number, group: number, earlier: Stage[]) {
  const all = pupils(stage, run, group, earlier);
  const finished = all.filter(({ userId }) => !isWithdrawn(stage, userId!, run));
  // In a final several pupils play among themselves.
  const places = isFinal(stage) && all.length > 1 ? 0 : fewest;
  const needed = robots(stage, run, group, earlier).slice(0, Math.max(0, places - finished.length));
  return [...finished, ...needed].toSorted(
    (one, two) =>
      Number(two.hasWon) - Number(one.hasWon) || two.total - one.total || one.seconds - two.seconds,
  );
}

const stagesBefore = (stage: Stage) => {
  const { stages } = stage.contest;
  return stage.isAlwaysOpen ? [] : stages.slice(0, stages.indexOf(stage));
};

/** The previous stages whose points count in the ranking of a stage. None count in a final. */
const countedFor = (stage: Stage) => (isFinal(stage) ? [] : stagesBefore(stage));

/** All players of a grade group who have finished a stage, in the order of their places. */
export const standingsOf = (stage: Stage, group: number) =>
  ranked(stage, stateOf(stage).run, group, countedFor(stage));

/**
 * Whether a place leads to promotion. The last stage promotes the better half, and other stages promote all who have
 * finished.
 */
const leadsOn = (stage: Stage, ranking: number, players: number) =>
  !rules.promotesNobody && (!isLastStage(stage) || ranking <= Math.ceil(players / 2));

interface Outcome {
  /** Missing if the player was withdrawn. */
  ranking?: number;
  isPromoted: boolean;
}

/**
 * The current outcomes of a run, for each pupil of a grade group who has finished it. Outcomes that are already decided
 * do not change.
 */
function outcomesIn(stage: Stage, run: number, group: number, earlier: Stage[]) {
  const standings = ranked(stage, run, group, earlier);
  const outcomes = new Map<number, Outcome>();
  for (const [place, { userId, decided }] of standings.entries()) {
    if (userId === undefined) continue;
    const { ranking = place + 1, isPromoted = leadsOn(stage, ranking, standings.length) } = decided!;
    outcomes.set(userId, { ranking, isPromoted });
  }
  return outcomes;
}

/** The pupils of a grade group who would be promoted now, whether the results are published or not. */
export function promotedIn(stage: Stage, group: number) {
  const outcomes = outcomesIn(stage, stateOf(stage).run, group, countedFor(stage));
  return new Set([...outcomes].flatMap(([userId, { isPromoted }]) => (isPromoted ? userId : [])));
}

/**
 * The outcome of a match for a player, or undefined until it is published. Once the player has seen a promotion, it is
 * stored and cannot be taken back.
 */
export function tellOutcome(stage: Stage, userId: number, run = stateOf(stage).run): Outcome | undefined {
  const entry = entryIn(stage, userId, run);
  if (!entry || awaitsPublishing(stage, run)) return undefined;
  if (isWithdrawn(stage, userId, run)) return { isPromoted: false };
  // Earlier versions stored no places, and the points of the previous stages no longer exist.
  const earlier = run === stateOf(stage).run ? countedFor(stage) : [];
  const outcome = outcomesIn(stage, run, entry.group, earlier).get(userId);
  if (outcome?.isPromoted && !entry.isPromoted) keepEntry(userId, { ...entry, isPromoted: true });
  return outcome;
}

/** Stores the current outcomes of a run in the entries of the players who have finished it. */
function keepOutcomes(stage: Stage, run: number) {
  const groups = new Set(playersOf(stage, run).map(([, { group }]) => group));
  for (const group of groups)
    for (const [userId, outcome] of outcomesIn(stage, run, group, countedFor(stage)))
      keepEntry(userId, { ...entryIn(stage, userId, run)!, ...outcome });
}

/**
 * Begins a new run of a stage, with new words and without results. Players still find their old results in their
 * tracks.
 */
export function beginAfresh(stage: Stage) {
  const { run } = stateOf(stage);
  // The points of this stage will no longer count for the later stages, so their outcomes are stored first.
  for (const later of stage.contest.stages.filter((one) => countedFor(one).includes(stage)))
    if (stateOf(later).status === 2) keepOutcomes(later, stateOf(later).run);
  openNextRun(stage);
  keepOutcomes(stage, run);
}

/** A tab for each grade group in the event, with the player's own first. */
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
