import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { LoginReply, LoginRequest } from '../../contract/records/user.ts';
import { tryAreas } from '../http/testing.ts';
import { accountArea } from './handlers.ts';
import { loginArea } from './login.ts';

const { call, press, desk } = tryAreas(loginArea, accountArea);

let printed: string[] = [];
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
  printed = [];
  vi.spyOn(console, 'log').mockImplementation((text: string) => void printed.push(text));
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const codeFor = async (phone: string) => {
  expect(await call('sendSmsCode', { phone })).toMatchObject({ code: 200 });
  return desk(`sms?phone=${phone}`);
};
const byCode = (phone: string, sms_code: string) => call('appLogin', { phone, sms_code, login_type: 'code' });
const byPassword = (phone: string, password: string) =>
  call('appLogin', { phone, password, login_type: 'password' });
const other = (code: string) => String((Number(code) + 1) % 10_000).padStart(4, '0');
const later = (minutes: number) => vi.setSystemTime(Date.now() + minutes * 60_000);

test('a code is valid for one login, and a new number gets a new account', async () => {
  const phone = '15800000001';
  const code = await codeFor(phone);
  expect(code).toMatch(/^\d{4}$/);
  expect(printed).toEqual([`SMS code for ${phone}: ${code}`]);

  const { data } = (await byCode(phone, code)) as { data: LoginReply };
  expect(new Set(Object.values(data)).size).toBe(3);
  for (const token of Object.values(data)) {
    expect(await call('getUserInfo', undefined, token)).toMatchObject({
      code: 200,
      data: { phone, info_completed: 0 },
    });
  }
  expect(await byCode(phone, code)).toMatchObject({ code: 400, msg: '验证码已失效，请重新获取' });

  const again = (await byCode(phone, await codeFor(phone))) as { data: LoginReply };
  const records = await Promise.all(
    [data, again.data].map(({ token }) => call('getUserInfo', undefined, token)),
  );
  expect(records[0]).toEqual(records[1]);
});

test('a code stays the same when it is requested again, and expires after five minutes', async () => {
  const phone = '15800000002';
  const code = await codeFor(phone);
  later(4);
  for (let request = 0; request < 5; request++) expect(await codeFor(phone)).toBe(code);
  later(5);
  expect((await byCode(phone, code)).msg).toBe('验证码已失效，请重新获取');
  expect(await desk('sms')).toBe('');
});

test.each([
  ['code', '15800000003', async (phone: string) => codeFor(phone)],
  ['password', '13900000001', async () => 'tavrin'],
] as const)(
  'after five wrong tries with a %s, the right one is refused for a while',
  async (way, phone, secret) => {
    const enter = way === 'code' ? byCode : byPassword;
    const right = await secret(phone);
    const wrong = way === 'code' ? other(right) : 'Tavrin';
    const replies = await Promise.all(Array.from({ length: 7 }, () => enter(phone, wrong)));
    expect(new Set(replies.map(({ msg }) => msg))).toEqual(
      new Set([
        way === 'code' ? '验证码错误，请重新输入' : '手机号或密码错误',
        '尝试次数过多，请10分钟后再试',
      ]),
    );
    expect((await enter(phone, right)).code).toBe(400);
    later(10);
    expect((await enter(phone, await secret(phone))).code).toBe(200);
  },
);

test('a new password with any characters works, and the old one does not', async () => {
  const phone = '13900000002';
  const { token } = (await byPassword(phone, 'tavrin')).data;
  const newPassword = '蜜蜂 a+b&c=%20';
  for (const blank of ['', ' '])
    expect((await call('ajax_edit_user_password', { newPassword: blank }, token)).code).toBe(400);
  expect((await call('ajax_edit_user_password', { newPassword })).code).toBe(401);
  expect((await call('ajax_edit_user_password', { newPassword }, token)).code).toBe(200);
  expect((await byPassword(phone, 'tavrin')).code).toBe(400);
  expect((await byPassword(phone, newPassword)).code).toBe(200);
});

test('hundreds of new passwords at once are refused, because they would hold up all other users', async () => {
  const { data } = (await byCode('15800000052', await codeFor('15800000052'))) as { data: LoginReply };
  const change = () => call('ajax_edit_user_password', { newPassword: 'secret' }, data.token);
  const codes = await Promise.all(Array.from({ length: 35 }, async () => (await change()).code));
  expect(codes.filter((code) => code === 200)).toHaveLength(30);
});

test('a new password ends all other logins of the account', async () => {
  const phone = '13900000004';
  const [other, ...own] = [
    (await byPassword(phone, 'tavrin')).data.token,
    ...(later(1), Object.values((await byPassword(phone, 'tavrin')).data)),
  ];
  const neighbour = (await byPassword('13900000006', 'tavrin')).data.token;
  await call('ajax_edit_user_password', { newPassword: 'tavrin' }, own[0]);
  const replies = await Promise.all(
    [other, neighbour, ...own].map((token) => call('getUserInfo', undefined, token)),
  );
  expect(replies.map(({ code }) => code)).toEqual([401, 200, 200, 200, 200]);
});

test('a guesser at another address locks no owner out, and cannot go on with other numbers', async () => {
  const from = async (address: string, phone: string, password: string) =>
    (await call('appLogin', { phone, password, login_type: 'password' }, undefined, address)).msg;
  for (let i = 0; i < 6; i++) await from('10.0.0.1', '13900000005', 'guess');
  expect(await from('10.0.0.1', '13900000005', 'tavrin')).toContain('尝试次数过多');
  expect(await from('10.0.0.2', '13900000005', 'tavrin')).toBe('');

  const phones = Array.from({ length: 100 }, (_, index) => `158${String(index).padStart(8, '0')}`);
  await Promise.all(phones.map((phone) => from('10.0.0.1', phone, 'guess')));
  expect(await from('10.0.0.1', '13900000006', 'tavrin')).toContain('尝试次数过多');
  expect(await from('10.0.0.2', '13900000006', 'tavrin')).toBe('');
});

test("wrong codes from a school's address do not block its passwords, and old mistakes expire", async () => {
  const school = '10.0.0.3';
  const enter = async (phone: string, secret: object) =>
    (await call('appLogin', { phone, ...secret } as LoginRequest, undefined, school)).msg;
  const phones = Array.from({ length: 100 }, (_, index) => `159${String(index).padStart(8, '0')}`);
  const guess = { sms_code: '0000', login_type: 'code' };
  await Promise.all(phones.slice(50).map((phone) => enter(phone, guess)));
  later(9);
  await Promise.all(phones.slice(0, 50).map((phone) => enter(phone, guess)));
  expect(await enter('15900000200', guess)).toContain('尝试次数过多');
  expect(await enter('13900000001', { password: 'tavrin', login_type: 'password' })).toBe('');
  later(1);
  expect(await enter('15900000200', guess)).toBe('验证码已失效，请重新获取');
});

test('a whole school at one address gets in, although every third pupil mistypes', async () => {
  const refused = [];
  for (let pupil = 0; pupil < 330; pupil++) {
    const phone = `1590001${String(pupil).padStart(4, '0')}`;
    const code = await codeFor(phone);
    if (pupil % 3 === 0) await byCode(phone, other(code));
    if ((await byCode(phone, code)).code !== 200) refused.push(pupil);
  }
  expect(refused).toEqual([]);
});

test('a login of the victim gives a guesser at the same address one guess back, and own logins give none', async () => {
  const enter = async (phone: string, password: string) =>
    (await call('appLogin', { phone, password, login_type: 'password' }, undefined, '10.0.0.4')).msg;
  const [victim, own] = ['13900000005', '13900000006'];
  for (let guess = 0; guess < 4; guess++) await enter(victim, 'guess');
  expect(await enter(victim, 'tavrin')).toBe('');
  for (let login = 0; login < 10; login++) await Promise.all([enter(own, 'tavrin'), enter(own, 'tavrin')]);
  const phones = Array.from({ length: 110 }, (_, index) => `157${String(index).padStart(8, '0')}`);
  const replies = await Promise.all(phones.map((phone) => enter(phone, 'guess')));
  expect(replies.filter((msg) => msg === '手机号或密码错误')).toHaveLength(97);
});

test.each([
  ['an account without a password', '15800000001', ''],
  ['a number without an account', '15899999999', 'tavrin'],
])('no password fits %s', async (_, phone, password) => {
  expect(await byPassword(phone, password)).toMatchObject({ code: 400, msg: '手机号或密码错误' });
});

test.each([
  { phone: '12800000000' },
  { phone: '158000000001' },
  { phone: ['15800000001'] as unknown as string },
])('no code is sent to %j', async (request) => {
  expect((await call('sendSmsCode', request)).msg).toBe('请输入正确的手机号！');
  expect(printed).toEqual([]);
});

test('a login by face needs a valid ticket', async () => {
  const request = { phone: '13900000002', sms_code: 'face', login_type: 'face', ticket: 'made up' } as const;
  expect((await call('appLogin', request)).code).toBe(400);
  expect((await call('checkFaceLogin', { phone: '13900000002' })).code).toBe(400);
});

test('the desk ends the logins of one account only', async () => {
  const tokens = await Promise.all(
    ['13900000003', '13900000004'].map(async (phone) => (await byPassword(phone, 'tavrin')).data.token),
  );
  expect((await press('accounts/end', { phone: '13900000003' })).statusCode).toBe(303);
  const records = await Promise.all(tokens.map((token) => call('getUserInfo', undefined, token)));
  expect(records.map(({ code }) => code)).toEqual([401, 200]);
  expect(records[1]!.data.phone).toBe('13900000004');
  expect((await press('accounts/end', { phone: '1' })).statusCode).toBe(400);
});
