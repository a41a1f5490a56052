import { createHash, createHmac, randomBytes, randomUUID, timingSafeEqual } from 'node:crypto';
import type { IncomingHttpHeaders } from 'node:http';
import { limitTries } from '../accounts/tries.ts';
import { keptRecord } from '../store/index.ts';

const digest = (text: string) => createHash('sha256').update(text).digest();
const areEqual = (one: string, other: string) => timingSafeEqual(digest(one), digest(other));

function passwordOf(authorization = '') {
  const [scheme, credentials = ''] = authorization.split(' ');
  if (scheme?.toLowerCase() !== 'basic') return '';
  return Buffer.from(credentials, 'base64').toString().split(':').slice(1).join(':');
}

const kept = keptRecord('desk', { secret: '' });
kept.secret ||= randomBytes(32).toString('base64url');

/** The name of a browser with a signature, which is valid until the desk gets another password. */
const signed = (browser: string, password: string) =>
  `${browser}.${createHmac('sha256', kept.secret).update(`${browser} ${password}`).digest('base64url')}`;

/** The name of the browser, if the current password was entered there before. */
function knownBrowser({ cookie = '' }: IncomingHttpHeaders, password: string) {
  const [, sent, name] = /(?:^|; )browser=(([\w-]+)\.[\w-]+)/.exec(cookie) ?? [];
  return sent && areEqual(sent, signed(name!, password)) ? name : undefined;
}

/** The cookie for a browser that has sent the right password, unless the browser has it already. */
export const newBrowserCookie = (headers: IncomingHttpHeaders, password: string) =>
  knownBrowser(headers, password)
    ? undefined
    : `browser=${signed(randomUUID(), password)}; Path=/desk; Max-Age=31536000; HttpOnly; SameSite=Strict`;

const tries = limitTries(20, 10);
const tooMany = '密码错误次数过多，请10分钟后再试 Too many wrong passwords: try again in 10 minutes.';

/** Digests of wrong passwords. Each one counts once, because a browser sends its remembered password with every request. */
const counted = new Set<string>();
const mostCounted = 10_000;

/**
 * Why the desk refuses the password of a request, if it does. All devices of a school may share one address. A browser
 * with the cookie therefore has tries of its own, and a teacher can go on while a pupil guesses. The cookie does not
 * replace the password.
 */
export function refusalOfPassword(headers: IncomingHttpHeaders, password: string, sender: string) {
  const sent = passwordOf(headers.authorization);
  const guesser = knownBrowser(headers, password) ?? sender;
  const hasTries = !tries.isSpent(guesser);
  if (hasTries && areEqual(sent, password)) return undefined;

  const guess = digest(sent).toString('base64');
  if (sent && !counted.has(guess)) {
    if (!hasTries) return { code: 429, reason: tooMany } as const;
    tries.take(guesser);
    if (counted.size >= mostCounted) counted.clear();
    counted.add(guess);
  }
  return { code: 401, reason: 'Enter the password of the desk.' } as const;
}
