import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { finalMode } from '../../contract/finals.ts';
import type { OperationName, RequestOf } from '../../contract/index.ts';
import { findAccount } from '../accounts/accounts.ts';
import { stageById } from '../competition/contests.ts';
import { entryIn } from '../competition/entries.ts';
import { Line } from '../rooms/testing.ts';
import { desk, press, pupil, useFinals } from './testing.ts';

useFinals();
const match_id = 3212;
const final = `${match_id}-3172`;
const phone = '13900000001';

const ada = pupil(phone);
const ben = pupil('13900000002');
const cleo = pupil('13900000005');
type Pupil = typeof ada;

/** In a series, any user can check in with a classmate's phone number. */
async function checkInAsAda({ ask }: Pupil) {
  const { data } = await ask('matchClientLock', { event_id: 321, phone, client_device_id: '1' });
  await ask('matchClientStart', { session_token: data.session_token });
}

/** Opens the lobby. Returns the id of the match, or the reason why there is no seat. */
async function open({ ask }: Pupil) {
  const { msg, data } = await ask('getSeriesMatchInfo', { match_id });
  return msg || data.group_info!.id;
}

async function enter(player: Pupil) {
  const line = new Line((await player.connect(Number(await open(player)))).socket, finalMode);
  line.send('进入房间', player.id);
  return line;
}

const admit = (isIn: boolean) => press('referee/admit', { final, phone, isIn: String(isIn) });
const referee = (wish: string) => press('referee/press', { final, press: wish });
const players = async () =>
  (JSON.parse(await desk(`referee/state?final=${final}`)) as { players: object[] }).players;

beforeAll(async () => {
  await press('matches/start', { match: String(match_id) });
  await admit(true);
  await referee('sit');
  for (const rival of [ben, cleo]) await checkInAsAda(rival);
});

test('until the match begins, the own login takes the seat back from other devices', async () => {
  const taken = await enter(ben);
  await vi.waitFor(async () =>
    expect(await players()).toMatchObject([
      { login: ben.id, name: '林小雨', account: '陈子涵', isHere: true },
    ]),
  );
  expect(await open(cleo)).toContain('已在另一台设备上');

  expect(await open(ada)).toBeTypeOf('number');
  await taken.next('解散房间');
  expect(await players()).toMatchObject([{ login: ada.id, isHere: false }]);
  for (const rival of [ben, cleo]) expect(await open(rival)).toContain('已在另一台设备上');
  await enter(ada);
  await vi.waitFor(async () => expect(await players()).toMatchObject([{ login: ada.id, isHere: true }]));
  expect(await players()).not.toHaveProperty('0.account');
});

test('the requests of other stages cannot answer in a final, or show its words', async () => {
  const group_id = entryIn(stageById(match_id)!, ada.id)!.games[0]!.id;
  const { session_token } = (await ada.ask('matchClientLock', { event_id: 321, phone, client_device_id: '' }))
    .data;
  const answer = {
    current_index: 0,
    current_time: 60,
    submit_answer: 'bee',
    ok_status: 1,
    submit_time: 0,
  } as const;
  const user_answer = JSON.stringify([{ group_id, test_wordlist: [{ id: 1, ...answer }] }]);
  const tries: { [Name in OperationName]?: RequestOf<Name> } = {
    ajax_match_info: { match_id },
    ajax_join_room: { group_id },
    ajax_start: { group_id },
    ajax_submit: { ...answer, group_id },
    ajax_end: { group_id },
    ajax_jifen_start: { match_id },
    subAjaxRoundInfo: { match_id, user_answer },
    getSeriesAjaxMatchInfo: { match_id, session_token },
    subSeriesAjaxRoundInfo: { match_id, session_token, user_answer },
  };
  for (const [name, data] of Object.entries(tries))
    expect([name, (await ada.ask(name as OperationName, data as never)).msg]).toEqual([
      name,
      '请从决赛入口进入',
    ]);
});

test('after the start only the referee can give the seat to another device', async () => {
  for (const isIn of [false, true]) await admit(isIn);
  await enter(ben);
  await vi.waitFor(async () => expect(await players()).toMatchObject([{ login: ben.id, isHere: true }]));
  await referee('start');
  expect(await open(ada)).toContain('告诉裁判');
  for (const isIn of [false, true]) await admit(isIn);
  expect(await open(ada)).toBeTypeOf('number');
});

/** A championship without a referee. */
const alone = 3113;
async function seatAlone({ ask }: Pupil) {
  const { match_info, group_info } = (await ask('getFinalMatchInfo', { match_id: alone })).data;
  return { id: group_info?.id, status: match_info.status };
}
async function enterAlone(player: Pupil) {
  const { id } = await seatAlone(player);
  const line = new Line((await player.connect(id!)).socket, finalMode);
  line.send('进入房间', player.id);
  return { id, line };
}
async function beginAfreshAlone() {
  for (const button of ['afresh', 'start']) await press(`matches/${button}`, { match: String(alone) });
  await press('referee/admit', { final: `${alone}-3172`, phone, isIn: 'true' });
}

test('a pupil in the lobby of a final gets another seat when the final begins afresh, or the result would be lost', async () => {
  await beginAfreshAlone();
  await press('matches/afresh', { match: String(alone) });
  await press('referee/admit', { final: `${alone}-3172`, phone, isIn: 'true' });
  await seatAlone(ada);
  await beginAfreshAlone();
  const { line } = await enterAlone(ada);
  await line.next('启动倒计时');
  await press('matches/submit_all', { match: String(alone) });
  await line.next('结束比赛');
  expect(await desk(`matches?ranking=${alone}`)).toContain('林小雨');
});

test('a pupil who corrects the school year before the match gets a seat in the other grade group, on any device', async () => {
  const { info } = findAccount(phone)!;
  const { grade } = info;
  onTestFinished(() => void (info.grade = grade));
  for (const isIn of [false, true]) await admit(isIn);
  const first = await open(ben);
  info.grade = '6';
  const second = await open(ben);
  expect(second).toBeTypeOf('number');
  expect(second).not.toBe(first);
  expect(await open(ben)).toBe(second);
});

test('a pupil who changes the school year gets another seat only before the match, and a place where the match was', async () => {
  const { info } = findAccount(phone)!;
  const { grade } = info;
  onTestFinished(() => void (info.grade = grade));
  await beginAfreshAlone();
  const first = await seatAlone(ada);
  info.grade = '6';
  const { id, line } = await enterAlone(ada);
  expect(id, 'the school year was wrong').not.toBe(first.id);
  await line.next('本轮信息：轮次');
  info.grade = grade;
  expect(await seatAlone(ada), 'no second match with other words').toMatchObject({ id });
  await line.next('启动倒计时');
  await press('matches/submit_all', { match: String(alone) });
  await line.next('结束比赛');
  expect(await desk(`matches?ranking=${alone}`)).toMatch(/小学高年级组\n(.+\n)*\d+\t林小雨/);
});

test('without a referee, a player who has been offline too long gets no other match', async () => {
  await beginAfreshAlone();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  const { id, line } = await enterAlone(ada);
  await line.next('启动倒计时');
  line.socket.close();
  await new Promise((resolve) => line.socket.once('close', resolve));
  vi.advanceTimersByTime(170_000);
  expect(await seatAlone(ada)).toEqual({ id, status: 1 });
  vi.advanceTimersByTime(20_000);
  expect(await seatAlone(ada)).toEqual({ id: undefined, status: 2 });
});

test('with a referee, a player keeps the seat in the match, until the referee has gone', async () => {
  await beginAfreshAlone();
  const seat = { final: `${alone}-3172` };
  await press('referee/admit', { ...seat, phone: '13900000002', isIn: 'true' });
  await press('referee/press', { ...seat, press: 'sit' });
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  const { id, line } = await enterAlone(ada);
  await enterAlone(ben);
  await press('referee/press', { ...seat, press: 'start' });
  await line.next('本轮信息：轮次');
  line.socket.close();
  await new Promise((resolve) => line.socket.once('close', resolve));
  vi.advanceTimersByTime(400_000);
  expect(await seatAlone(ada)).toEqual({ id, status: 1 });
  await press('referee/press', { ...seat, press: 'leave' });
  vi.advanceTimersByTime(190_000);
  expect((await seatAlone(ada)).id).not.toBe(id);
});
