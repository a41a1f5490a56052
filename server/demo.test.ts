import { expect, test, vi } from 'vitest';
import type { OperationName } from '../contract/index.ts';
import { findAccount } from './accounts/accounts.ts';
import { areas } from './app.ts';
import { openDemo } from './demo.ts';
import { tryAreas } from './http/testing.ts';
import { settings } from './settings.ts';

vi.hoisted(() => (process.env.DEMO = '0'));

test('a server without demo accounts works, and never creates them', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  vi.spyOn(console, 'log').mockImplementation(() => undefined);
  const { call, desk } = tryAreas(...areas);
  const page = async () => (await desk('')).slice(0, 15);
  expect(await page(), 'before the first user has registered').toBe('<!doctype html>');

  const phone = '13900000001';
  await call('sendSmsCode', { phone });
  const sms_code = await desk(`sms?phone=${phone}`);
  const { token } = (await call('appLogin', { phone, sms_code, login_type: 'code' })).data;
  const names = areas.flatMap(({ visitors, users }) => Object.keys({ ...visitors, ...users }));
  const broken = [];
  for (const name of names)
    if ((await call(name as OperationName, undefined, token)).code === 500) broken.push(name);
  expect(broken).toEqual([]);
  expect(await page()).toBe('<!doctype html>');

  settings.demo = 'everywhere';
  expect(await openDemo()).toBe(false);
  expect(findAccount('13900000002')).toBeUndefined();
  expect((await call('myTasks', { user_id: 0 }, token)).data.list).toEqual([]);
});
