import { randomInt } from 'node:crypto';
import type { Account } from '../accounts/accounts.ts';
import { limitTries } from '../accounts/tries.ts';
import { KeptMap, keptMaps } from '../store/index.ts';
import { contests, schoolTour, type Contest } from './contests.ts';
import { isOver } from './matches.ts';
import { refusal } from './refusal.ts';

interface SignUp {
  isCheckedIn: boolean;
  /** The fee is paid, or an entry code was taken in its place. False after a refund, and once the event was played. */
  isSettled?: boolean;
  /** How often the user has played the event on earlier dates. Each time a new sign-up follows. */
  turn?: number;
}
/** By the event and the user. */
const signUps = keptMaps<number, SignUp>('sign-ups');

/** The event that each user has joined last. */
const latest = new KeptMap<number, number>('latest sign-ups');

/** Pupils of the school are entered for its tour; they join its point when they first open it. */
const enteredBySchool = ({ info: { id, school_name, grade } }: Account) =>
  school_name === '向阳小学' &&
  (!grade || schoolTour.grades.includes(grade)) &&
  signUps(schoolTour.id).get(id)?.isSettled !== false
    ? schoolTour
    : undefined;

/** A pupil belongs to a point when he has joined one of its events. */
export const belongsTo = ({ point }: Contest, userId: number) =>
  contests.some((one) => one.point === point && signUps(one.id).has(userId));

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

/** For a user who got the fee back, and still belongs to the point. */
export function unsettle({ id }: Contest, userId: number) {
  const known = signUps(id).get(userId);
  if (known) signUps(id).set(userId, { ...known, isSettled: false });
}

/** Which of a user's sign-ups for an event is the present one. */
export const turnOf = ({ id }: Contest, userId: number) => signUps(id).get(userId)?.turn ?? 0;

/** The event moves on to its next date: those who have played sign up anew, and everybody checks in anew. */
export function renewSignUps({ id }: Contest, played: Set<number>) {
  for (const [userId, { isSettled, turn = 0 }] of signUps(id)) {
    const next = played.has(userId) ? { isSettled: false, turn: turn + 1 } : { isSettled, turn };
    signUps(id).set(userId, { isCheckedIn: false, ...next });
  }
}

export const isSettled = ({ id, hasFee }: Contest, userId: number) =>
  !hasFee || signUps(id).get(userId)?.isSettled === true;

/** Who has joined an event, and whether they have checked in. */
export const joinedBy = (contest: Contest) =>
  [...signUps(contest.id)].flatMap(([userId, signUp]) =>
    isSignedUp(contest, signUp) ? { userId, isCheckedIn: signUp.isCheckedIn } : [],
  );

export function checkGrade({ grades }: Contest, { info }: Pick<Account, 'info'>) {
  if (grades.includes(info.grade)) return;
  throw refusal(info.info_completed ? '您的年级不在本场赛事的参赛范围内' : '请先完善个人信息');
}

/** Nobody pays for a competition that is over. */
export function checkNotOver(contest: Contest) {
  if (isOver(contest)) throw refusal('比赛已结束');
}

/** The entry codes of each event. One lets one player in, whose id it then bears. */
const entryCodes = keptMaps<string, { usedBy?: number }>('codes of events');

const earlier = new KeptMap<number, string>('entry codes'); // there was one at a time
for (const [event, code] of earlier) entryCodes(event).set(code, {});
earlier.clear();

export function makeEntryCodes({ id }: Contest, count: number) {
  const codes = entryCodes(id);
  for (const end = codes.size + count; codes.size < end;)
    codes.set(String(randomInt(10_000_000, 100_000_000)), {});
}

/** Those that nobody has used yet, and how many are gone. */
export function entryCodesOf({ id }: Contest) {
  const all = [...entryCodes(id)];
  const free = all.filter(([, { usedBy }]) => usedBy === undefined).map(([code]) => code);
  return { free, used: all.length - free.length };
}

/** A code that is still good. */
export function entryCodeOf(contest: Contest): string {
  const [code] = entryCodesOf(contest).free;
  if (code) return code;
  makeEntryCodes(contest, 1);
  return entryCodeOf(contest);
}

const codeTries = limitTries(10, 10);

export function useEntryCode(contest: Contest, typed: string, asker: number, player: number) {
  if (isSettled(contest, player)) return; // the reply was lost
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
