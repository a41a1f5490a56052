import { randomInt } from 'node:crypto';
import type { Account } from '../accounts/accounts.ts';
import { limitTries } from '../accounts/tries.ts';
import { KeptMap, keptMaps } from '../store/index.ts';
import { contestById, contests, schoolTour, type Contest } from './contests.ts';
import { refusal } from './refusal.ts';

interface SignUp {
  isCheckedIn: boolean;
  /** The fee is paid, or an entry code was taken in its place. */
  isSettled?: boolean;
}
/** By the event and the user. */
const signUps = keptMaps<number, SignUp>('sign-ups');

/** The event that each user has joined last. */
const latest = new KeptMap<number, number>('latest sign-ups');

/** Pupils of the school are entered for its tour; they join its point when they first open it. */
const enteredBySchool = ({ info }: Account) => (info.school_name === '向阳小学' ? schoolTour : undefined);

export const entryOf = (user: Account) => contestById(latest.get(user.info.id)) ?? enteredBySchool(user);

/** A pupil belongs to a point when he has joined one of its events. */
export const belongsTo = ({ point }: Contest, userId: number) =>
  contests.some((one) => one.point === point && signUps(one.id).has(userId));

export function join({ id }: Contest, userId: number, change: Partial<SignUp> = {}) {
  const known = signUps(id).get(userId) ?? { isCheckedIn: false };
  signUps(id).set(userId, { ...known, ...change });
  latest.set(userId, id);
}

export const isSettled = ({ id, hasFee }: Contest, userId: number) =>
  !hasFee || signUps(id).get(userId)?.isSettled === true;

export function turnoutOf({ id }: Contest) {
  const all = [...signUps(id).values()];
  return `${all.length} joined, ${all.filter(({ isCheckedIn }) => isCheckedIn).length} checked in`;
}

export function checkGrade({ grades }: Contest, { info }: Account) {
  if (grades.includes(info.grade)) return;
  throw refusal(info.info_completed ? '您的年级不在本场赛事的参赛范围内' : '请先完善个人信息');
}

/** The entry codes that are still good, by their events. Each lets one player in. */
const entryCodes = new KeptMap<number, string>('entry codes');

export function entryCodeOf({ id }: Contest) {
  const code = entryCodes.get(id) ?? String(randomInt(10_000_000, 100_000_000));
  if (!entryCodes.has(id)) entryCodes.set(id, code);
  return code;
}

const codeTries = limitTries(10, 10);

export function useEntryCode(contest: Contest, typed: string, asker: number, player: number) {
  if (isSettled(contest, player)) return; // the reply was lost
  codeTries.take(String(asker));
  if (typed.trim() !== entryCodeOf(contest)) throw refusal('报名码无效，请核对后重新输入');
  codeTries.forget(String(asker));
  entryCodes.delete(contest.id);
  join(contest, player, { isSettled: true });
}
