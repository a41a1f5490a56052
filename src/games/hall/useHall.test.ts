import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { effectScope } from 'vue';
import { noSeatCode } from '@contract/rooms.ts';
import type { UserInfo } from '@contract/records/user.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import type { LinkProfile } from '@/platform/link.ts';
import type { OpenedGame } from '../useGame.ts';
import { useHall } from './useHall.ts';

const page = { redirect: vi.fn(), back: vi.fn() };
vi.mock('@/platform/pages/index.ts', () => ({ usePage: () => page, onBackPress: () => undefined }));
vi.mock('@/core/http.ts', () => ({
  $http: { getPipeiInfo: vi.fn(), checkBeforeEnterRoom: vi.fn() },
  quietly: (work: () => unknown) => work(),
}));

/** The page's side of the connection. The test plays the server. */
let profile: LinkProfile;
const link = { connect: vi.fn(), send: vi.fn(), close: vi.fn() };
vi.mock('@/platform/link.ts', () => ({ useLink: (given: LinkProfile) => ((profile = given), link) }));

const mode = '极速拼词|联机模式';
const receive = (tag: string, fields = {}) => profile.onFrame({ content: mode + tag, ...fields });
const commands = () => link.send.mock.calls.map(([message]) => message.data.mine.content.slice(mode.length));

let scope = effectScope();
async function enterHall() {
  const opened = { game: { alias: 'jspc' }, game_info: { id: 2 }, game_mode: mode, handOn: {} } as OpenedGame;
  const hall = scope.run(() => useHall(opened, '4001'))!;
  await vi.advanceTimersByTimeAsync(0);
  profile.onOpen!(false);
  await vi.advanceTimersByTimeAsync(500);
  return hall;
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  scope = effectScope();
  stored.set('USER_INFO', { id: 57 } as UserInfo);
  vi.mocked($http.getPipeiInfo).mockResolvedValue({ code: 200, msg: '', data: { id: 201, groupname: '' } });
  vi.mocked($http.checkBeforeEnterRoom).mockResolvedValue({ code: 200, msg: '', data: {} as never });
});
afterEach(() => {
  scope.stop();
  vi.useRealTimers();
});

test('matched players are led into their room, even if one request is lost', async () => {
  vi.mocked($http.checkBeforeEnterRoom).mockRejectedValueOnce({ errMsg: 'request:fail' });
  const { state } = await enterHall();
  expect(commands()).toEqual(['#进入候车大厅#-57-4001']);
  receive('#进入候车大厅#-57');
  expect(state.notice).toBe('');
  receive('#进入候车大厅#-58');
  expect(state.notice).toBe('有人进入候车大厅');
  receive('30秒匹配倒计时', { _downtime30: 7 });
  expect(state.notice).toBe('3秒后，即将进入游戏');
  receive('匹配成功，创建游戏房间并进入', { _group_info: { id: 123456 } });
  await vi.advanceTimersByTimeAsync(500);
  expect(page.redirect).toHaveBeenCalledWith('/pages/games/jspc/game_jspc', { group_info: { id: 123456 } });
});

test('after a cancel no room opens', async () => {
  const { leave } = await enterHall();
  receive('匹配成功，创建游戏房间并进入', { _group_info: { id: 123456 } });
  leave();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(commands().at(-1)).toBe('#离开候车大厅#');
  expect(page.redirect).not.toHaveBeenCalled();
  expect(page.back).toHaveBeenCalledTimes(1);
});

test('a player who is promised a room and gets none is sent back in time', async () => {
  const { state } = await enterHall();
  receive('30秒匹配倒计时', { _downtime30: 10 });
  await vi.advanceTimersByTimeAsync(3000);
  receive('30秒匹配倒计时', { _downtime30: 10 });
  await vi.advanceTimersByTimeAsync(7900);
  expect(state.notice).not.toBe('连接失败，请重新匹配');
  await vi.advanceTimersByTimeAsync(100);
  expect(state.notice).toBe('连接失败，请重新匹配');
  await vi.advanceTimersByTimeAsync(1500);
  expect(page.back).toHaveBeenCalledTimes(1);
});

test('a player whom the server does not know is sent back, and does not connect again', async () => {
  await enterHall();
  link.connect.mockClear();
  profile.onLost!(noSeatCode);
  await vi.advanceTimersByTimeAsync(1500);
  expect(page.back).toHaveBeenCalledTimes(1);
  expect(link.connect).not.toHaveBeenCalled();
});

test('a lost connection is opened again at once, but a failed one only after a pause', async () => {
  await enterHall();
  link.connect.mockClear();
  profile.onLost!();
  expect(link.connect).toHaveBeenCalledTimes(1);
  profile.onLost!();
  expect(link.connect).toHaveBeenCalledTimes(1);
});
