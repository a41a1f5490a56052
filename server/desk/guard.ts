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
 * Why a request may not reach the desk, if it may not. On a server for this machine only, a proxy may still lead
 * strangers here, and a web page could give its own name our address and then call us: only requests of this machine's
 * own users pass. And no page of another site may press a button, with or without the password that the browser
 * remembers.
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
