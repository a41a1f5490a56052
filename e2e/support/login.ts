import type { BrowserContextOptions } from 'playwright-core';
import {
  operations,
  type ApiResponse,
  type OperationName,
  type ReplyOf,
  type RequestOf,
} from '../../contract/index.ts';
import { address } from './road.ts';

/** Asks the app server as a page would. */
export async function ask<Name extends OperationName>(
  name: Name,
  data: RequestOf<Name>,
  { token = '', server = address } = {},
) {
  const reply = await fetch(`${server}/servers/app/${operations[name].path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', authorization: token },
    body: JSON.stringify(data ?? {}),
  });
  const { code, msg, data: brought } = (await reply.json()) as ApiResponse<ReplyOf<Name>>;
  if (code !== 200) throw new Error(`${name}: ${code} ${msg}`);
  return brought;
}

/** Logs a demo pupil in. */
export async function logIn(phone: string, server = address) {
  const reply = await ask('appLogin', { phone, login_type: 'password', password: 'tavrin' }, { server });
  const user = await ask('getUserInfo', undefined, { token: reply.token, server });
  return { ...reply, user };
}

/**
 * A device on which a demo pupil has already logged in: `openDevice(await loggedIn('13900000001'))`. `more` adds to
 * what the device has stored.
 */
export async function loggedIn(
  phone: string,
  more: object = {},
  server = address,
): Promise<BrowserContextOptions> {
  const { token, token_en, token_ench, user } = await logIn(phone, server);
  const stored = {
    TOKEN_QM: token,
    TOKEN_EN: token_en,
    TOKEN_DV: token_ench,
    USER_INFO: user,
    username: user.username,
    infoCompleted: String(user.info_completed),
    loginFirst: '1',
    ...more,
  };
  const localStorage = Object.entries(stored).map(([name, value]) => ({
    name,
    value: JSON.stringify(value),
  }));
  return { storageState: { cookies: [], origins: [{ origin: server, localStorage }] } };
}
