import type { BrowserContextOptions, Page } from 'playwright-core';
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

/** The first step of the login page. */
export async function enterPhone(page: Page, phone: string) {
  await page.getByPlaceholder('请输入手机号').fill(phone);
  await page.getByRole('checkbox').tap();
}

/** Logs a demo pupil in as he would do it himself, on the login page. */
export async function logInByPassword(page: Page, phone: string) {
  await enterPhone(page, phone);
  await page.getByText('密码登录').tap();
  await page.keyboard.type('tavrin');
  await page.keyboard.press('Enter');
  await page.locator('[data-path="pages/login/login"]').waitFor({ state: 'detached' });
}
