import { randomInt } from 'node:crypto';
import { profileCode } from '../../contract/index.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import type { Account } from '../accounts/accounts.ts';
import { limitTries } from '../accounts/tries.ts';
import { Refusal } from '../http/handlers.ts';
import { KeptMap, keptMaps } from '../store/index.ts';
import { allContests, contests, schoolTour, type Contest } from './contests.ts';
import { isOver } from './matches.ts';
import { refusal } from './refusal.ts';

interface SignUp {
  isCheckedIn: boolean;
  /**
   * The fee is paid, or the user has used an entry code. False after a refund, and after the user has played the event.
   */
  isSettled?: boolean;
  /** The number of earlier dates on which the user has played the event. Each date needs a new sign-up. */
  turn?: number;
}
/** Keys: the event, and then the user. */
const signUps = keptMaps<number, SignUp>('sign-ups');

/** The event that each user joined last. */
const latest = new KeptMap<number, number>('latest sign-ups');

/** Pupils of this school are signed up for its tour automatically. They join its point when they first open it. */
const enteredBySchool = ({ info: { id, school_name, grade } }: Account) =>
  school_name === '向阳小学' &&
  (!grade || schoolTour.grades.includes(grade)) &&
  signUps(schoolTour.id).get(id)?.isSettled !== false
    ? schoolTour
    : undefined;

/** Whether a pupil has joined any event at this point, also in earlier seasons. */
export const belongsTo = ({ point }: Contest, userId: number) =>
  allContests.some((one) => one.point === point && signUps(one.id).has(userId));

export function join({ id }: Contest, userId: number, change: Partial<SignUp> = {}) {
  const known = signUps(id).get(userId) ?? { isCheckedIn: false };
  signUps(id).set(userId, { ...known, isSettled: known.isSettled || undefined, ...change });
  showAtHome(userId, id);
}

export const showAtHome = (userId: number, event: number) => void latest.set(userId, event);

const isSignedUp = ({ hasFee }: Contest, signUp?: SignUp) =>
  signUp !== undefined && !(hasFee && signUp.isSettled === false);

/** The event on the home page of a user: the one joined last, unless that sign-up is over. */
export function entryOf(user: Account) {
  const { id } = user.info;
  const joined = contests.filter((one) => isSignedUp(one, signUps(one.id).get(id)));
  const all = [...joined, enteredBySchool(user)];
  return all.find((one) => one?.id === latest.get(id)) ?? all[0];
}

/** Called after a refund of the fee. The user still belongs to the point. */
export function unsettle({ id }: Contest, userId: number) {
  const known = signUps(id).get(userId);
  if (known) signUps(id).set(userId, { ...known, isSettled: false });
}

/** The number of the user's current sign-up for an event. */
export const turnOf = ({ id }: Contest, userId: number) => signUps(id).get(userId)?.turn ?? 0;

/**
 * Prepares the sign-ups for the next date of an event. Users who have played have to sign up again, and all users have
 * to check in again.
 */
export function renewSignUps({ id }: Contest, played: Set<number>) {
  for (const [userId, { isSettled, turn = 0 }] of signUps(id)) {
    const next = played.has(userId) ? { isSettled: false, turn: turn + 1 } : { isSettled, turn };
    signUps(id).set(userId, { isCheckedIn: false, ...next });
  }
}

export const isSettled = ({ id, hasFee }: Contest, userId: number) =>
  !hasFee || signUps(id).get(userId)?.isSettled === true;

/**
 * The users who have joined an event, and whether they have checked in. A user who has only opened the card of an event
 * with a fee belongs to its point, but has not joined the event.
 */
export const joinedBy = (contest: Contest) =>
  [...signUps(contest.id)].flatMap(([userId, signUp]) => {
    const { isCheckedIn } = signUp;
    const hasJoined = isSignedUp(contest, signUp) && (isCheckedIn || isSettled(contest, userId));
    return hasJoined ? { userId, isCheckedIn } : [];
  });

/** Refuses new pupils without a school year, who would get the words and the ranking of another grade group. */
export function checkProfile({ grade, info_completed }: UserInfo, code = profileCode) {
  if (!grade && !info_completed) throw new Refusal('请先完善个人信息', code);
}

export function checkGrade({ grades }: Contest, { info }: Pick<Account, 'info'>) {
  checkProfile(info);
  if (!grades.includes(info.grade)) throw refusal('您的年级不在本场赛事的参赛范围内');
}

/** Refuses payments for an event that is over. */
export function checkNotOver(contest: Contest) {
  if (isOver(contest)) throw refusal('比赛已结束');
}

/** The entry codes of each event. Each code is valid for one player, whose id is then stored with it. */
const entryCodes = keptMaps<string, { usedBy?: number }>('codes of events');

const earlier = new KeptMap<number, string>('entry codes'); // earlier versions had one code at a time
for (const [event, code] of earlier) entryCodes(event).set(code, {});
earlier.clear();

export function makeEntryCodes({ id }: Contest, count: number) {
  const codes = entryCodes(id);
  for (const end = codes.size + count; codes.size < end;)
    codes.set(String(randomInt(10_000_000, 100_000_000)), {});
}

/** The unused codes, and the number of used ones. */
export function entryCodesOf({ id }: Contest) {
  const all = [...entryCodes(id)];
  const free = all.filter(([, { usedBy }]) => usedBy === undefined).map(([code]) => code);
  return { free, used: all.length - free.length };
}

/** An unused code. Makes one if there is none. */
export function entryCodeOf(contest: Contest): string {
  const [code] = entryCodesOf(contest).free;
  if (code) return code;
  makeEntryCodes(contest, 1);
  return entryCodeOf(contest);
}

const codeTries = limitTries(10, 10);

export function useEntryCode(contest: Contest, typed: string, asker: number, player: number) {
  if (isSettled(contest, player)) return; // repeated after a lost response
  checkNotOver(contest);
  codeTries.take(String(asker));
  const codes = entryCodes(contest.id);
  const code = typed.trim();
  const found = codes.get(code);
  if (!found) throw refusal('报名码无效，请核对后重新输入');
  if (found.usedBy !== undefined) throw refusal('该报名码已被使用，请向组织者索取新的报名码');
  codeTries.forget(String(asker));
  codes.set(code, { usedBy: player });
  join(contest, player, { isSettled: true });
}
