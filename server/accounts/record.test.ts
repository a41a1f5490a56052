import { expect, test } from 'vitest';
import type { UserInfo } from '../../contract/records/user.ts';
import { tryAreas } from '../http/trial.ts';
import { findAccount, openSession } from './accounts.ts';
import { accountArea } from './handlers.ts';

const { call } = tryAreas(accountArea);
const [own, other] = ['13900000001', '13900000002'].map((phone) => findAccount(phone)!);
const { token } = openSession(own!);

const save = (change: object) => call('saveUserInfo', { ...own!.info, ...change }, token);
const record = async () => (await call('getUserInfo', undefined, token)).data as UserInfo;

test('a costume is kept in the record of whoever chose it', async () => {
  expect((await save({ skin: 'll5' })).code).toBe(200);
  expect((await record()).skin).toBe('ll5');
  expect(other!.info.skin).toBe('');
});

test.each([
  ['an unknown costume', { skin: 'll9' }],
  ['a name that every object knows', { skin: 'toString' }],
  ['a list', { skin: ['ll7'] }],
  ['the record of another user', { id: other!.info.id, skin: 'll7' }],
])('%s is refused', async (_, change) => {
  await save({ skin: 'gtx' });
  expect(await save(change)).toMatchObject({ code: 400, msg: expect.stringMatching(/./) });
  expect((await record()).skin).toBe('gtx');
  expect(other!.info.skin).toBe('');
});

test('nobody saves without having logged in', async () => {
  expect((await call('saveUserInfo', { skin: 'll7' })).code).toBe(401);
});
