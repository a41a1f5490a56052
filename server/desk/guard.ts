import type { IncomingHttpHeaders } from 'node:http';
import { isLocalRequest } from '../http/hosts.ts';
import { refusalOfPassword } from './password.ts';

export interface DeskSettings {
  /** The server can be reached from this machine only. */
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
 * Why a request may not reach the desk, if it may not. Without a password only users of this machine may. A loopback
 * address alone does not prove that: a proxy passes on the requests of strangers, and a web page can point its own host
 * name at this server. Pages of other sites may press no button, even if the browser remembers the password.
 */
export function refusalAtDesk(
  headers: IncomingHttpHeaders,
  { onLoopback, password }: DeskSettings,
  sender: string,
): { code: 401 | 403 | 429; reason: string } | undefined {
  const { host = '', origin } = headers;
  if (origin !== undefined && hostOf(origin) !== host)
    return { code: 403, reason: 'The desk takes no orders from other sites.' };
  if (password) return refusalOfPassword(headers, password, sender);
  return onLoopback && isLocalRequest(headers)
    ? undefined
    : { code: 403, reason: 'Set DESK_PASSWORD to open the desk to other machines.' };
}
