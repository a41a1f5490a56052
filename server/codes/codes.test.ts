/*
 * Tests the codes that the desk prints and the operations that the app calls after scanning them.
 * Most tests fetch a code from the desk, send its contents as the app would, and compare the reply
 * or the desk's page. The settings and the clock are reset before each test, but sign-ups and pens
 * stay, so tests that count them depend on what ran earlier.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import type { LoginReply } from '../../contract/records/user.ts';
import { accountArea } from '../accounts/handlers.ts';
import { findAccount, openSession } from '../accounts/accounts.ts';
import { eventArea } from '../competition/eventArea.ts';
import { tryAreas } from '../http/testing.ts';
import { settings } from '../settings.ts';
import { codeArea } from './handlers.ts';

const { call, desk, press } = tryAreas(accountArea, eventArea, codeArea);

const phone = '13900000001';
const tokenOf = (owner: string) => openSession(findAccount(owner)!).token;
const printed = async <Code>(kind: string) => JSON.parse(await desk(`codes?kind=${kind}`)) as Code;

// Some cases below empty the password or move the clock, which would otherwise carry over into the
// next test.
beforeEach(() => {
  settings.scanLoginPassword = 'honey';
  settings.accountSwitchCode = 'bees';
  vi.useRealTimers();
});

const loginCode = async () => (await printed<{ ticket: string }>('login')).ticket;
const forFinal = (ticket?: string, password = 'honey', login_phone = phone) =>
  call('qrcodeLogin', { phone: login_phone, login_type: 'password', password, ticket });

test('a login code from the desk is valid once', async () => {
  const ticket = await loginCode();
  const { data } = (await forFinal(ticket)) as { data: LoginReply };
  expect((await call('getUserInfo', undefined, data.token)).data).toMatchObject({ phone });
  expect((await forFinal(ticket)).msg).toBe('二维码已失效，请刷新后重新扫描');
  // The desk has to offer a fresh ticket once the old one is spent.
  expect(await loginCode()).not.toBe(ticket);
});

test('the code of a revival event changes the account, whatever its name contains', async () => {
  const { info } = findAccount(phone)!;
  const { user_name } = info;
  // info is the live object of the account, so the name must be put back even if the test fails.
  onTestFinished(() => void (info.user_name = user_name));
  info.user_name = 'Li, #EN# Tom';
  // The name contains a comma and the characters “#EN#”. If its comma stayed in the code, every
  // later field would move by one place, and the phone number and the ticket would be wrong.
  const [userName, owner, level, , ticket] = (await desk('codes?kind=revival')).slice(4, -4).split(',');
  const request = { login_type: '', userName, level, async_user_info: '同步信息', ticket } as const;
  const change = (sms_code: string) =>
    call('qrcodeLogin', { ...request, phone: owner!, userName: userName!, level: level!, sms_code });
  // “honey” is valid for password logins, not for changing accounts. The refusal comes before the
  // ticket is used, so the same ticket still works in the next line.
  expect((await change('honey')).code).toBe(400);
  expect((await change('bees')).code).toBe(200);
});

test.each([
  ['without a ticket', async () => forFinal()],
  ['with a ticket for another pupil', async () => forFinal(await loginCode(), 'honey', '13900000002')],
  ['with a wrong password', async () => forFinal(await loginCode(), 'bees')],
  [
    'with an expired ticket',
    async () => {
      const ticket = await loginCode();
      // The ticket must exist before the clock jumps five minutes ahead. Only Date is faked, so
      // real timers keep running for the asynchronous calls.
      vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 5 * 60_000 });
      return forFinal(ticket);
    },
  ],
  [
    'without a password in the settings',
    async () => {
      // The given password equals the setting here, so comparing the two would not be enough to
      // refuse the login.
      settings.scanLoginPassword = '';
      return forFinal(await loginCode(), '');
    },
  ],
])('no login %s', async (_, attempt) => {
  expect(await attempt()).toMatchObject({ code: 400, data: null });
});

interface Invitation {
  inviteNo: string;
  pointCode: string;
  channelKey: string;
}

test('a free invitation signs up and checks in, and the home page shows the event', async () => {
  const { inviteNo, channelKey } = await printed<Invitation>('free');
  const accept = (owner: string, channel_key = channelKey) =>
    call('ajax_free_baoming_and_qiandao', { invite_no: inviteNo, channel_key }, tokenOf(owner));

  expect((await accept(phone, '')).code, 'without the key').toBe(400);
  await press('codes/crowd', { on: 'true' });
  expect(await accept(phone)).toMatchObject({ code: 429, msg: '当前报名人数较多，请稍后重试' });
  // The switch stays on until it is turned off, and the calls below would get 429 as well.
  await press('codes/crowd', { on: 'false' });
  expect((await accept('13900000009')).msg, 'a teacher has no grade').toContain('年级');

  expect(await accept(phone)).toMatchObject({ code: 200, data: { event_id: 302 } });
  const { data } = await call('getMyEventEntry', undefined, tokenOf(phone));
  expect(data).toMatchObject({ event: { id: 302 } });
  // The count of one also shows that the refused attempts above left no sign-up behind.
  expect(await desk('events')).toContain('小小拼词家邀请赛: 1 joined, 1 checked in');
});

test('a revival code works only for its competitor, and only for grades that take part', async () => {
  const enter = (owner: string, competitor = phone) =>
    call(
      'ajax_free_baoming_and_qiandao_at_step1',
      { phone: competitor, userName: '林小雨', level: '小学组', reviveRound: '1' },
      tokenOf(owner),
    );
  expect(await enter('13900000002')).toMatchObject({ code: 403, msg: '' });
  expect(await enter(phone)).toMatchObject({ code: 200, data: { event_id: 303 } });
  // The teacher sends the number of the teacher's own account, so the request passes the phone
  // check and fails at the grade.
  expect((await enter('13900000009', '13900000009')).msg).toContain('年级');
});

test("a pupil can connect a reading pen only to the pupil's own account", async () => {
  const allow = (owner: string, sn: string) => call('snAndPhoneJoin', { phone: owner, sn }, tokenOf(phone));
  expect((await allow('13900000002', 'PEN1')).code).toBe(400);
  expect((await allow(phone, 'PEN 1&admin=1')).code).toBe(400);
  expect((await allow(phone, 'PEN1')).code).toBe(200);
  expect(await desk('codes')).toContain('Reading pen PEN1: 林小雨');

  // With PEN1 this makes 61 pens, one more than an account may have.
  for (let number = 2; number <= 61; number++) await allow(phone, `PEN${number}`);
  expect((await desk('codes')).split('\n')).toHaveLength(60); // a new pen replaces the oldest one
});
