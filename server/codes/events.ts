import { randomBytes } from 'node:crypto';
import type { EventInfo } from '../../contract/records/home.ts';
import type { Account } from '../accounts/accounts.ts';
import { Refusal } from '../http/handlers.ts';
import { KeptMap, keptMaps } from '../store/index.ts';

const two = (value: number) => String(value).padStart(2, '0');

function saturday(weeksAhead: number) {
  const day = new Date();
  day.setDate(day.getDate() + (6 - day.getDay() || 7) + 7 * weeksAhead);
  return `${day.getFullYear()}-${two(day.getMonth() + 1)}-${two(day.getDate())}`;
}

/** A competition event, its competition point, and who has come to it so far. */
export interface Contest {
  info: EventInfo & { point_id: string };
  /** School years that may take part. */
  grades: string[];
  /** Stands on the invitations to the event. */
  inviteNo: string;
  /** Stands on those invitations only that cost nothing. */
  channelKey: string;
}

/** Invitations are printed, so their keys stay the same. */
const channelKeys = new KeptMap<number, string>('keys of free invitations');

function channelKeyOf(event: number) {
  const key = channelKeys.get(event) ?? randomBytes(9).toString('base64url');
  if (!channelKeys.has(event)) channelKeys.set(event, key);
  return key;
}

function contest(
  id: number,
  name: string,
  [hour, weeksAhead]: [hour: string, weeksAhead: number],
  address: string,
  grades: string[],
): Contest {
  return {
    info: {
      id,
      point_id: `XY2${id}`,
      name,
      cover: '',
      event_guige: '小学组',
      start_time: `${saturday(weeksAhead)} ${hour}:00`,
      address,
      mechanism_logo: '',
    },
    grades,
    inviteNo: `YQ${id}`,
    channelKey: channelKeyOf(id),
  };
}

const primary = ['1', '2', '3', '4', '5', '6'];

export const schoolTour = contest(
  301,
  '向阳小学拼词巡回赛',
  ['09:30', 0],
  '北京市朝阳区向阳小学礼堂',
  primary,
);
export const invitational = contest(
  302,
  '小小拼词家邀请赛',
  ['14:00', 0],
  '北京市海淀区少年宫',
  primary.slice(2),
);
export const revival = contest(303, '拼词复活挑战赛', ['10:00', 1], '线上赛场', primary);
/** Its players check in with their phone numbers, several of them on one device. */
export const series = contest(304, '校园拼词挑战赛', ['13:30', 1], '北京市朝阳区向阳小学', primary);

export const contests = [schoolTour, invitational, revival, series];

export const invitedTo = (inviteNo: string) => contests.find((one) => one.inviteNo === inviteNo);
export const atPoint = (point: string) => contests.find(({ info }) => info.point_id === point);

interface SignUp {
  isCheckedIn: boolean;
}
/** By the event and the user. */
const signUps = keptMaps<number, SignUp>('sign-ups');

/** The event that each user has joined last. */
const latest = new KeptMap<number, number>('latest sign-ups');

/** Pupils of the school are entered for its tour; they join its point when they first open it. */
const enteredBySchool = ({ info }: Account) => (info.school_name === '向阳小学' ? schoolTour : undefined);

export const entryOf = (user: Account) =>
  (contests.find(({ info }) => info.id === latest.get(user.info.id)) ?? enteredBySchool(user))?.info;

export const hasJoined = (one: Contest, { info }: Account) => signUps(one.info.id).has(info.id);

export function join(one: Contest, { info }: Account, { isCheckedIn = false } = {}) {
  const known = signUps(one.info.id).get(info.id);
  signUps(one.info.id).set(info.id, { isCheckedIn: isCheckedIn || (known?.isCheckedIn ?? false) });
  latest.set(info.id, one.info.id);
}

export function turnoutOf({ info }: Contest) {
  const all = [...signUps(info.id).values()];
  return `${all.length} joined, ${all.filter(({ isCheckedIn }) => isCheckedIn).length} checked in`;
}

export function checkGrade(one: Contest, { info }: Account) {
  if (!one.grades.includes(info.grade)) throw new Refusal('您的年级不在本场赛事的参赛范围内');
}
