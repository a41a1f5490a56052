import type { BrowserContextOptions, Page } from 'playwright-core';
import { pupil } from './pupil.ts';

/**
 * The options for a device on which a demo pupil is already logged in: `openDevice(await loggedIn(phone,
 * address))`. `more` is added to the stored values. `site` is the app's address, if it is not the server's.
 */
export async function loggedIn(
  phone: string,
  server: string,
  more: object = {},
  site = server,
): Promise<BrowserContextOptions> {
  const { stored } = await pupil(phone, server);
  const localStorage = Object.entries({ ...stored, ...more }).map(([name, value]) => ({
    name,
    value: JSON.stringify(value),
  }));
  return { storageState: { cookies: [], origins: [{ origin: site, localStorage }] } };
}

/** The first step of the login page. */
export async function enterPhone(page: Page, phone: string) {
  await page.getByPlaceholder('请输入手机号').fill(phone);
  await page.getByRole('checkbox').tap();
}

/** Logs a demo pupil in on the login page. */
export async function logInByPassword(page: Page, phone: string) {
  await enterPhone(page, phone);
  await page.getByText('密码登录').tap();
  await page.keyboard.type('tavrin');
  await page.keyboard.press('Enter');
  await page.locator('[data-path="pages/login/login"]').waitFor({ state: 'detached' });
}
