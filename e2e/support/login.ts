import type { BrowserContextOptions } from 'playwright-core';
import { operations, type ApiResponse, type OperationName, type RequestOf } from '../../contract/index.ts';
import type { LoginReply, UserInfo } from '../../contract/records/user.ts';
import { address } from './road.ts';

async function post<Data>(name: OperationName, data: object, token = '') {
  const reply = await fetch(`${address}/servers/app/${operations[name].path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', authorization: token },
    body: JSON.stringify(data),
  });
  const { code, msg, data: brought } = (await reply.json()) as ApiResponse<Data>;
  if (code !== 200) throw new Error(`${name}: ${code} ${msg}`);
  return brought;
}

/**
 * A device on which a demo pupil has already logged in: `openDevice(await loggedIn('13900000001'))`. `more` adds to
 * what the device has stored.
 */
export async function loggedIn(phone: string, more: object = {}): Promise<BrowserContextOptions> {
  const request: RequestOf<'appLogin'> = { phone, login_type: 'password', password: 'tavrin' };
  const { token, token_en, token_ench } = await post<LoginReply>('appLogin', request);
  const user = await post<UserInfo>('getUserInfo', {}, token);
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
  return { storageState: { cookies: [], origins: [{ origin: address, localStorage }] } };
}
