import { randomBytes } from 'node:crypto';
import { finalTypes, type FinalType, type GroupGameAlias } from '../../contract/finals.ts';
import type { GrandSlamRegion, MatchStage, SeriesType } from '../../contract/records/event.ts';
import { addDays, dateOf, weekdayOf } from '../dates.ts';
import { StartError } from '../startError.ts';
import { KeptMap } from '../store/index.ts';
import type { GamePlan } from './paper.ts';
import { points, type Point } from './points.ts';

export interface Stage extends Omit<MatchStage, 'status' | 'event_id'> {
  contest: Contest;
  plans: GamePlan[];
  /** Has no lobby and no organiser, so that players can play at any time. */
  isAlwaysOpen?: boolean;
}

/** A competition event. */
export interface Contest {
  id: number;
  kind: 'tour' | 'revival' | SeriesType;
  name: string;
  point: Point;
  /** A code that joins the event's point and opens this event. */
  pointCode: string;
  readonly day: string;
  hour: string;
  /** The school years that can take part. */
  grades: string[];
  /** The number on the invitations to the event. */
  inviteNo: string;
  /** The key on free invitations. */
  channelKey: string;
  hasFee: boolean;
  stages: Stage[];
}

/** In these events players check in with their phone numbers. Several players can share a device. */
export const isSeries = ({ kind }: Contest) => kind.startsWith('match_');

/** The last stage promotes only the better half of its players. */
export const isLastStage = (stage: Stage) =>
  stage === stage.contest.stages.findLast(({ isAlwaysOpen }) => !isAlwaysOpen);

type StageMaker = (contest: Contest, index: number) => Stage;

const weekLength = 7 * 24 * 3600_000;

/**
 * The next date of an event. Events take place every few weeks, on Saturdays. The date stays the same until it is past.
 */
function nextSaturday(turn: number, every = 4) {
  const today = dateOf(Date.now());
  const saturday = addDays(today, 6 - weekdayOf(today));
  const week = Math.floor(Date.parse(saturday) / weekLength);
  return addDays(saturday, 7 * ((every + turn - (week % every)) % every));
}

const plan = (alias: GamePlan['alias'], count: number, seconds: number): GamePlan => ({
  alias,
  count,
  seconds,
});

const timedGames = [
  plan('jspc', 12, 120),
  plan('hysc', 5, 30),
  plan('cytz', 6, 20),
  plan('jggpc', 1, 120),
  plan('xspc', 6, 30),
];
const questions = [
  plan('chllk1', 2, 20),
  plan('chllk2', 2, 20),
  plan('chllk3', 2, 20),
  plan('pcjj1', 2, 20),
  plan('pcjj2', 2, 30),
  plan('pcjj3', 2, 30),
];

const pointsRound =
  (plans = questions): StageMaker =>
  (contest, index) => ({
    id: contest.id * 10 + index + 1,
    contest,
    name: '积分闯关赛',
    en_name: 'Points Adventure Competition',
    icon: 'jfcgs',
    match_type: 'jfcgs',
    plans,
  });

const challenge: StageMaker = (contest, index) => ({
  id: contest.id * 10 + index + 1,
  contest,
  name: '晋级挑战赛',
  en_name: 'Promotion Challenge',
  icon: 'jjtzs',
  match_type: 'jjtzs',
  plans: timedGames,
});

/** A round of a final. Players type the words or put them together from tiles, one word at a time. */
export type FinalPlan = GamePlan & { alias: GroupGameAlias };

/** The last stage of an event, which a referee leads. */
export interface FinalStage extends Stage {
  match_type: FinalType;
  plans: FinalPlan[];
}

export const isFinal = (stage: Stage): stage is FinalStage =>
  finalTypes.some((type) => type === stage.match_type);

const finalRound = (alias: GroupGameAlias, count: number, seconds: number): FinalPlan => ({
  alias,
  count,
  seconds,
});

const final =
  (match_type: FinalType, name: string, en_name: string, plans: FinalPlan[]) =>
  (contest: Contest, index: number): FinalStage => ({
    id: contest.id * 10 + index + 1,
    contest,
    name,
    en_name,
    icon: match_type,
    match_type,
    plans,
  });

const championship = final('wzzbs', '王者争霸赛', 'Kings Competition', [finalRound('pcjj3', 5, 60)]);
/** All players answer the same words at the same time. */
const together = final('ryjfs', '同台拼词决赛', 'Spell Together Final', [
  finalRound('pcjj3', 3, 45),
  finalRound('pcjj3', 3, 45),
]);
/** One player at a time is called up, for one word in each round. */
const onStage = (...kinds: GroupGameAlias[]) =>
  final(
    'wzbzbs',
    '登台拼词决赛',
    'On-Stage Final',
    kinds.map((alias) => finalRound(alias, 1, 60)),
  );

/** The app's stage menu always opens the match with this id. */
const practiceId = 662;

const practice: StageMaker = (contest, index) => ({
  ...challenge(contest, index),
  // The first event with this match has results under this id. Later ones need ids of their own, like all matches.
  ...(contest.id === 305 && { id: practiceId }),
  name: '开放练习赛',
  en_name: 'Open Practice',
  isAlwaysOpen: true,
});

/** The keys are stored, because the invitations are printed. */
const channelKeys = new KeptMap<number, string>('keys of free invitations');

function channelKeyOf(event: number) {
  const key = channelKeys.get(event) ?? randomBytes(9).toString('base64url');
  if (!channelKeys.has(event)) channelKeys.set(event, key);
  return key;
}

const primary = ['1', '2', '3', '4', '5', '6'];
export const allGrades = [...primary, '7', '8', '9', '10', '11', '12'];

function contest(
  id: number,
  name: string,
  point: Point,
  [hour, turn, every]: [hour: string, turn: number, every?: number],
  stages: StageMaker[] = [pointsRound(), challenge, championship],
  details: Partial<Contest> = {},
): Contest {
  const made: Contest = {
    id,
    kind: 'tour',
    name,
    point,
    pointCode: `XY2${id}`,
    get day() {
      return nextSaturday(turn, every);
    },
    hour,
    grades: allGrades,
    inviteNo: `YQ${id}`,
    channelKey: channelKeyOf(id),
    hasFee: true,
    stages: [],
    ...details,
  };
  made.stages = stages.map((make, index) => make(made, index));
  return made;
}

const { school, palace, library, riverside, bookCity, garden } = points;

export const schoolTour = contest(301, '向阳小学拼词巡回赛', school, ['09:30', 0], undefined, {
  grades: primary,
});
export const invitational = contest(
  302,
  '小小拼词家邀请赛',
  palace,
  ['14:00', 0],
  [pointsRound(), challenge, together],
  { grades: primary.slice(2) },
);
export const revival = contest(303, '拼词复活挑战赛', school, ['10:00', 1], [pointsRound(), challenge], {
  kind: 'revival',
  grades: primary,
  hasFee: false,
});

function seriesOf(kind: SeriesType, ...[id, name, point, time, finals = []]: Parameters<typeof contest>) {
  const rounds = pointsRound([...questions, plan('xcpc', 2, 30), plan('lxpc', 2, 30)]);
  return contest(id, name, point, time, [rounds, ...finals], { kind, hasFee: kind !== 'match_org' });
}

export const series = seriesOf(
  'match_school',
  304,
  '校园拼词挑战赛',
  school,
  ['13:30', 1],
  [onStage('xcpc', 'lxpc', 'pcjj3')],
);
export const organised = seriesOf('match_org', 341, '蜂巢杯机构拼词赛', riverside, ['10:00', 1]);

export const contests: readonly Contest[] = [
  schoolTour,
  invitational,
  contest(305, '每周限时拼词赛', library, ['19:00', 0, 1], [challenge, championship, practice], {
    hasFee: false,
  }),
  contest(
    306,
    '海淀春苗拼词巡回赛',
    palace,
    ['09:00', 1],
    [pointsRound(), challenge, onStage('pcjj3', 'pcjj3', 'pcjj3')],
  ),
  contest(307, '徐汇少儿拼词巡回赛', library, ['09:30', 1]),
  contest(308, '浦东滨江拼词巡回赛', riverside, ['14:00', 1]),
  contest(309, '南山书城拼词巡回赛', bookCity, ['10:00', 2]),
  contest(310, '锦江小学拼词巡回赛', garden, ['09:00', 2]),
  contest(311, '朝阳区小学生拼词赛', school, ['13:30', 2]),
  contest(312, '少年宫周末拼词赛', palace, ['15:00', 3]),
  contest(313, '深圳湾亲子拼词赛', bookCity, ['16:00', 3]),
  contest(314, '蓉城拼词巡回赛', garden, ['14:00', 3]),
  revival,
  series,
  seriesOf('match_school', 321, '海淀校园拼词联赛', palace, ['09:00', 2], [championship]),
  seriesOf('match_school', 322, '锦江校园拼词联赛', garden, ['09:00', 3]),
  seriesOf('match_challenge', 325, '京城拼词挑战赛', palace, ['14:00', 1]),
  seriesOf('match_challenge', 326, '浦江拼词挑战赛', riverside, ['14:00', 2]),
  seriesOf('match_mall', 331, '书城周末拼词赛', bookCity, ['11:00', 1]),
  seriesOf('match_mall', 332, '滨江广场拼词赛', riverside, ['11:00', 2]),
  organised,
];

/**
 * Events that no longer take place. Pupils keep their results and points, which are stored by the ids of events and
 * stages. If an event has a name that other files import, like `schoolTour`, the new event gets this name, and only the
 * old `contest(…)` moves here.
 */
export const pastContests: readonly Contest[] = [];

export const isPast = (contest: Contest) => pastContests.includes(contest);

export const allContests = [...pastContests, ...contests];
const twice = allContests.find(({ id }, place) => allContests.findIndex((one) => one.id === id) < place);
if (twice) throw new StartError(`There are two events with the id ${twice.id}. Give ${twice.name} a new id.`);

const moved = Object.entries({ schoolTour, invitational, revival, organised }).find(([, one]) => isPast(one));
if (moved)
  throw new StartError(`Other files import ${moved[0]}. Give this name to an event that takes place.`);

const stagesIn = (events: readonly Contest[]) =>
  new Map(events.flatMap((one) => one.stages).map((stage) => [stage.id, stage]));

export const stages = stagesIn(contests);
/** Also the stages of past events, for results. */
export const allStages = stagesIn(allContests);

/** Finds a match that can be played, by the id that the app sends. */
export const stageById = (id: unknown) =>
  stages.get(Number(id)) ??
  (Number(id) === practiceId ? [...stages.values()].find(({ isAlwaysOpen }) => isAlwaysOpen) : undefined);

export const contestById = (id: unknown) => contests.find((one) => one.id === Number(id));

/** Finds an event by its own code, which the lists contain, or by the code of its point, which organisers give out. */
export const atPoint = (code: string) =>
  contests.find(({ pointCode }) => pointCode === code) ??
  contests.find(({ point }) => [point.code, point.joinCode].includes(code.trim().toUpperCase()));

const slam = (place: string, name: string, turn: number): GrandSlamRegion => ({
  name: `大满贯赛${name}选区`,
  imgUrl: `/cdn/tavr/mini/image/grand_${place.toLowerCase()}2.png`,
  desc: `${name}的小选手争夺大满贯`,
  get start_time() {
    return `${nextSaturday(turn, 8)} 09:00:00`;
  },
  invite_no: `DMG${place}`,
  point_id: `SDDMG${place}`,
  product_flag: `tavr_match_kelt_slam_${place.toLowerCase()}`,
});

/** The regions of the grand slam. Pupils sign up in another program. */
export const slams = [
  slam('BJ', '北京', 4),
  slam('SH', '上海', 5),
  slam('SZ', '深圳', 6),
  slam('CD', '成都', 7),
];
