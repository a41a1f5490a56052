import { beforeAll, expect, test, vi } from 'vitest';
import { finalMode } from '../../contract/finals.ts';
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

test('after the start only the referee can give the seat to another device', async () => {
  for (const isIn of [false, true]) await admit(isIn);
  await enter(ben);
  await vi.waitFor(async () => expect(await players()).toMatchObject([{ login: ben.id, isHere: true }]));
  await referee('start');
  expect(await open(ada)).toContain('告诉裁判');
  for (const isIn of [false, true]) await admit(isIn);
  expect(await open(ada)).toBeTypeOf('number');
});
