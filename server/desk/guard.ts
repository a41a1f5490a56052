import type { IncomingHttpHeaders } from 'node:http';
import { isLocalRequest } from '../http/hosts.ts';
import { refusalOfPassword } from './password.ts';

export interface DeskSettings {
  /** The server accepts connections from this machine only. */
  onLoopback: boolean;
  password: string;
}

function hostOf(origin: string) {
  try {
    return new URL(origin).host;
  } catch {
    return undefined;
  }
}

/**
 * Returns why a request may not use the desk, or undefined if it may. Without a password only users of this machine
 * may. A loopback address alone does not prove that: a proxy passes on requests from other machines, and a web page can
 * point its own host name at this server. Requests from pages of other sites are refused, even if the browser remembers
 * the password.
 */
export function refusalAtDesk(
  headers: IncomingHttpHeaders,
  { onLoopback, password }: DeskSettings,
  sender: string,
): { code: 401 | 403 | 429; reason: string } | undefined {
  const { host = '', origin } = headers;
  if (origin !== undefined && hostOf(origin) !== host)
    return { code: 403, reason: 'Requests from other sites are not allowed.' };
  if (password) return refusalOfPassword(headers, password, sender);
  return onLoopback && isLocalRequest(headers)
    ? undefined
    : { code: 403, reason: 'Set DESK_PASSWORD to allow access from other machines.' };
}
