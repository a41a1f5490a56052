import { createHash, createHmac, randomBytes } from 'node:crypto';
import type { UserInfo } from '../../contract/records/user.ts';
import { accountById } from '../accounts/accounts.ts';
import { KeptMap, keptRecord } from '../store/index.ts';
import { moveOn } from './calendar.ts';
import { contestById, isSeries, type Contest } from './contests.ts';
import { refusal } from './refusal.ts';

/** A player of a series, on a device that may have the login of another pupil. */
interface Session {
  event: number;
  player: number;
  openedBy: number;
  openedAt: number;
}

/** The keys are digests of the tokens, so that stored data cannot be used to play as another pupil. */
const sessions = new KeptMap<string, Session>('series sessions');

const month = 30 * 24 * 3600_000;
for (const [key, { openedAt }] of sessions) if (openedAt < Date.now() - month) sessions.delete(key);

const keyOf = (token: string) => createHash('sha256').update(token).digest('base64url');

const secret = keptRecord('series secret', { key: '' });
secret.key ||= randomBytes(32).toString('base64url');

/** A repeated check-in gives the same token, because the device uses it as the key of unfinished answers. */
const tokenOf = ({ id }: Contest, player: number, openedBy: number) =>
  createHmac('sha256', secret.key).update(`${id} ${player} ${openedBy}`).digest('base64url');

export const hasSession = (...checkIn: Parameters<typeof tokenOf>) =>
  sessions.has(keyOf(tokenOf(...checkIn)));

export function openSession(contest: Contest, player: number, openedBy: number) {
  const { id } = contest;
  const token = tokenOf(contest, player, openedBy);
  sessions.set(keyOf(token), { event: id, player, openedBy, openedAt: Date.now() });
  return token;
}

/** The session of a token, which is valid for one player in one event. */
export function sessionOf(token: unknown): { contest: Contest; player: UserInfo; openedBy: number } {
  const session = sessions.get(keyOf(String(token)));
  const player = session && accountById(session.player)?.info;
  const contest = contestById(session?.event);
  if (!player || !contest) throw refusal('签到信息已失效，请重新签到');
  moveOn(contest);
  return { contest, player, openedBy: session.openedBy };
}

/**
 * The player of requests that contain only the event. In a series, this is the last player who has checked in with this
 * login.
 */
export function playerOf(contest: Contest, user: number) {
  if (!isSeries(contest)) return user;
  const own = [...sessions.values()].filter(
    ({ event, openedBy }) => event === contest.id && openedBy === user,
  );
  return own.toSorted((one, two) => two.openedAt - one.openedAt)[0]?.player ?? user;
}
