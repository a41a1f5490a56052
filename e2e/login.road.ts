import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { enterPhone, logInByPassword } from './support/login.ts';
import { openDevice, shown } from './support/road.ts';
import { address, desk } from './support/site.ts';

const home = '[data-path="pages/tabbar/home/index"]';
const login = '[data-path="pages/login/login"]';

const stored = (page: Page) => page.evaluate(() => ({ ...localStorage }) as Record<string, string>);

/** Opens the login page and completes its first step. */
async function startLogin(phone: string) {
  const page = await openDevice();
  await page.goto(`${address}/pages/login/login`);
  await enterPhone(page, phone);
  return page;
}

test('a new pupil logs in by SMS code, after a typing mistake', async () => {
  const phone = '15600000001';
  const page = await startLogin(phone);
  await page.getByText('验证码登录').tap();
  const boxes = page.getByLabel('验证码');
  await boxes.waitFor();
  const code = await desk.read(`sms?phone=${phone}`);

  await page.keyboard.type(code === '1111' ? '2222' : '1111');
  await page.getByText('验证码错误，请重新输入').waitFor();
  expect(await boxes.inputValue()).toBe('');
  await page.keyboard.type(code); // the boxes have the focus again, and the fourth digit starts the login

  await page.locator(home).waitFor();
  const { TOKEN_QM, TOKEN_EN, TOKEN_DV, USER_INFO, infoCompleted } = await stored(page);
  expect([TOKEN_QM, TOKEN_EN, TOKEN_DV].every(Boolean)).toBe(true);
  expect(JSON.parse(USER_INFO!)).toMatchObject({ phone });
  expect(infoCompleted).toBe('"0"');
});

test('a pupil logs in by password, and a wrong one can be typed again', async () => {
  const page = await startLogin('13900000001');
  await page.getByText('密码登录').tap();
  const field = page.getByPlaceholder('请输入密码');
  await field.fill('honey');
  await page.getByText('登录 | LOGIN').tap();
  await page.getByText('手机号或密码错误').waitFor();
  expect(await field.inputValue()).toBe('');
  await field.fill('tavrin');
  await page.getByText('登录 | LOGIN').tap();
  await page.locator(home).waitFor();
  expect((await stored(page)).username).toBe('"林小雨"');
});

test('a visitor can use the app without a login', async () => {
  const page = await startLogin('13900000002');
  await page.getByText('稍后登录').tap();
  await page.locator(home).waitFor();
  await page.waitForLoadState('networkidle');
  expect(await shown(page).getAttribute('data-path')).toBe('pages/tabbar/home/index');
  expect(await stored(page)).not.toHaveProperty('TOKEN_QM');
});

test('a pupil whose login has expired returns to the login page', async () => {
  const page = await openDevice();
  await page.goto(`${address}/pages/login/login`);
  await logInByPassword(page, '13900000003');
  await desk.press('accounts/end', { phone: '13900000003' });
  await page.reload();
  await page.locator(login).waitFor();
  const left = await stored(page);
  expect(Object.keys(left).filter((key) => /^TOKEN|USER_INFO|username/.test(key))).toEqual([]);
});

test('nothing is sent without consent and a valid phone number', async () => {
  const page = await startLogin('12345678901');
  const sent: string[] = [];
  page.on('request', ({ url }) => sent.push(url()));
  await page.getByText('验证码登录').tap();
  await page.getByText('请输入正确的手机号！').waitFor();
  await page.getByRole('checkbox').tap();
  await page.getByText('密码登录').tap();
  await page.getByText('请阅读并同意《用户注册协议》、《用户隐私政策》').waitFor();
  expect(sent).toEqual([]);
});
