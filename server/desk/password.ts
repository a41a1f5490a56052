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

/** Ends with a signature, which holds until the desk gets another password. */
const signed = (browser: string, password: string) =>
  `${browser}.${createHmac('sha256', kept.secret).update(`${browser} ${password}`).digest('base64url')}`;

/** The name of a browser in which the present password was right before. */
function knownBrowser({ cookie = '' }: IncomingHttpHeaders, password: string) {
  const [, sent, name] = /(?:^|; )browser=(([\w-]+)\.[\w-]+)/.exec(cookie) ?? [];
  return sent && areEqual(sent, signed(name!, password)) ? name : undefined;
}

/** Names a browser that has just come in with the password, unless it has a name already. */
export const newBrowserCookie = (headers: IncomingHttpHeaders, password: string) =>
  knownBrowser(headers, password)
    ? undefined
    : `browser=${signed(randomUUID(), password)}; Path=/desk; Max-Age=31536000; HttpOnly; SameSite=Strict`;

const tries = limitTries(20, 10);
const tooMany = '密码错误次数过多，请10分钟后再试 Too many wrong passwords: try again in 10 minutes.';

/** Wrong passwords that have been counted, as digests: browsers repeat with every request the one that they remember. */
const counted = new Set<string>();
const mostCounted = 10_000;

/**
 * Why the desk refuses the password of a request, if it does. A school shares one address, so a browser that has come in
 * before has tries of its own: the teacher goes on while somebody else guesses. The cookie alone opens nothing.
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
  return { code: 401, reason: 'The desk asks for its password.' } as const;
}
