/*
 * Logs in to demo accounts by password and by SMS code while `settings.demo` changes, and checks
 * who still gets in. The helpers return a token, or undefined when the login is refused. The
 * accounts persist between the tests, so each test uses its own phone numbers.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tryAreas } from '../http/testing.ts';
import { settings } from '../settings.ts';
import { openDemoAccounts } from './demo.ts';
import { accountArea } from './handlers.ts';
import { loginArea } from './login.ts';

const { call, desk } = tryAreas(loginArea, accountArea);
const [forgotten, claimed] = ['13900000002', '13900000003'];

// `sendCode` prints each code to the console. `void` discards the spy, because Vitest would run a
// returned function as clean-up.
beforeEach(() => void vi.spyOn(console, 'log').mockImplementation(() => undefined));
afterEach(() => {
  // The settings object is shared, so a changed value would otherwise reach the next test.
  settings.demo = 'everywhere';
  vi.restoreAllMocks();
});

const enter = async (phone: string, password: string, sender?: string) =>
  (await call('appLogin', { phone, password, login_type: 'password' }, undefined, sender)).data?.token;

/**
 * The code must be requested first, because the desk can only show one that was sent. It is used
 * up by a successful login, so each call requests it again.
 */
async function enterByCode(phone: string, sender?: string) {
  await call('sendSmsCode', { phone });
  const sms_code = await desk(`sms?phone=${phone}`);
  return (await call('appLogin', { phone, sms_code, login_type: 'code' }, undefined, sender)).data?.token;
}

test('a public server disables the demo accounts, but not one with a new password', async () => {
  // Both sessions are opened before the setting changes, to show which of them survives.
  const tokens = [await enter(forgotten, 'tavrin'), await enter(claimed, 'tavrin')];
  await call('ajax_edit_user_password', { newPassword: 'honey' }, tokens[1]);
  settings.demo = 'nowhere';
  expect(await openDemoAccounts()).toBe(false);

  // The untouched account loses its session, while the one with a new password keeps it.
  const replies = await Promise.all(tokens.map((token) => call('getUserInfo', undefined, token)));
  expect(replies.map(({ code }) => code)).toEqual([401, 200]);
  expect(await enter(forgotten, 'tavrin')).toBeUndefined();
  expect(await enter(claimed, 'honey')).toBeTruthy();
  expect(await desk('accounts')).toContain(`shut: ${forgotten}`);
  expect(await desk('accounts')).not.toContain(`shut: ${claimed}`);

  // A login by SMS code still works for the shut account, and setting a new password takes it off
  // the shut list.
  const token = await enterByCode(forgotten);
  await call('ajax_edit_user_password', { newPassword: 'pollen' }, token);
  expect(await enter(forgotten, 'pollen')).toBeTruthy();
  expect(await desk('accounts')).not.toContain('shut: 13900000002');
});

test('with demo accounts for this machine only, a request through a proxy cannot log in to them', async () => {
  const phone = '13900000009';
  // This login succeeds from the same sender, so the later refusals come from the changed setting.
  expect(await enter(phone, 'tavrin', '10.0.0.1'), 'allowed by the settings').toBeTruthy();
  settings.demo = 'this machine';
  expect(await enter(phone, 'tavrin')).toBeTruthy();
  expect(await enter(phone, 'tavrin', '10.0.0.1')).toBeUndefined();
  // Even a correct code is refused for a demo account here, while the next line shows that an
  // ordinary number gets in from the same sender.
  expect(await enterByCode(phone, '10.0.0.1')).toBeUndefined();
  expect(await enterByCode('15800000001', '10.0.0.1'), 'other accounts').toBeTruthy();
});
