import { createHash, timingSafeEqual } from 'node:crypto';
import type { IncomingHttpHeaders } from 'node:http';

export interface DeskSettings {
  /** The server can be reached from this machine only. */
  onLoopback: boolean;
  password: string;
}

const loopbackName = /^(localhost|127(\.\d{1,3}){3}|\[::1\])(:\d+)?$/;
const digest = (text: string) => createHash('sha256').update(text).digest();

function passwordOf(authorization = '') {
  const [scheme, credentials = ''] = authorization.split(' ');
  if (scheme?.toLowerCase() !== 'basic') return '';
  return Buffer.from(credentials, 'base64').toString().split(':').slice(1).join(':');
}

function hostOf(origin: string) {
  try {
    return new URL(origin).host;
  } catch {
    return undefined;
  }
}

/**
 * Why a request may not reach the desk, if it may not. On a server for this machine only, a web page could still
 * give its own name our address and then call us, so the name must be a loopback one. And no page of another site
 * may press a button, with or without the password that the browser remembers.
 */
export function refusalAtDesk(
  { host = '', origin, authorization }: IncomingHttpHeaders,
  { onLoopback, password }: DeskSettings,
): { code: 401 | 403; reason: string } | undefined {
  if (origin !== undefined && hostOf(origin) !== host)
    return { code: 403, reason: 'The desk takes no orders from other sites.' };
  if (password) {
    return timingSafeEqual(digest(passwordOf(authorization)), digest(password))
      ? undefined
      : { code: 401, reason: 'The desk asks for its password.' };
  }
  return onLoopback && loopbackName.test(host)
    ? undefined
    : { code: 403, reason: 'Set DESK_PASSWORD to open the desk to other machines.' };
}
