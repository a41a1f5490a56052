import { mount, type VueWrapper } from '@vue/test-utils';
import { createPinia, setActivePinia } from 'pinia';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { UserInfo } from '@contract/records/user.ts';
import type { GroupInfo, RoomFrame, RoomTag } from '@contract/rooms.ts';
import { $eventBus } from '@/core/events.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import PageStack from '@/platform/pages/PageStack.vue';
import { registerPages, relaunch, topPage } from '@/platform/pages/index.ts';
import { gameRoutes } from '../routes.ts';
import { seat } from './testing.ts';

registerPages([
  ...gameRoutes,
  { path: 'pages/tabbar/home/index', view: async () => ({ default: { template: '<p />' } }), tab: true },
]);

/** The browser's side of a connection. The test plays the server. */
class Line extends EventTarget {
  static readonly CONNECTING = 0;
  static readonly OPEN = 1;
  static all: Line[] = [];
  readyState = 0;
  readonly sent: string[] = [];

  constructor(readonly url: string) {
    super();
    Line.all.push(this);
  }
  send(text: string) {
    this.sent.push(text);
  }
  close() {
    this.readyState = 3;
  }
  accept() {
    this.readyState = 1;
    this.dispatchEvent(new Event('open'));
  }
  drop(code = 1006) {
    this.readyState = 3;
    this.dispatchEvent(Object.assign(new Event('close'), { code }));
  }
  /** The commands that the page has sent, without their envelopes. */
  get commands() {
    return this.sent.flatMap((text) => JSON.parse(text).data?.mine.content.split('模式')[1] ?? []);
  }
}

const mode = '拼词竞技|联机模式';
const group: GroupInfo = {
  id: 7,
  game_id: 1,
  user_id: 2,
  people_num: 2,
  groupname: '一起拼',
  is_finished: 0,
};
const reply = <Data>(data: Data) => ({ code: 200, msg: '', data });

let app: VueWrapper;
const line = () => Line.all.at(-1)!;
const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);
const button = (text: string) => app.findAll('button').find((one) => one.text() === text)!;

async function receive(tag: RoomTag | '', fields: Partial<RoomFrame> = {}, of = mode) {
  const data = JSON.stringify({ content: of + tag, ...fields });
  line().dispatchEvent(Object.assign(new Event('message'), { data }));
  await pass(0);
}

async function openRoom(room: Partial<GroupInfo> = {}) {
  vi.spyOn($http, 'getGroupInfo').mockResolvedValue(reply({ ...group, ...room }));
  await relaunch('/pages/games/pcjj/game_pcjj', { group_info: { ...group, ...room }, game_mode: mode });
  await pass(0);
}

/** A guest in the lobby, with the host. */
async function sitDown() {
  await openRoom();
  line().accept();
  await pass(500);
  await receive('#进入房间#-1', { _gameStatus: 1, _total_user_info: [seat(2), seat(1, { status: 0 })] });
}

beforeEach(() => {
  vi.useFakeTimers({ now: 1_700_000_000_500 });
  vi.stubGlobal('WebSocket', Line);
  vi.stubGlobal('fetch', () => Promise.reject(new Error('There are no sounds here.')));
  Line.all = [];
  setActivePinia(createPinia());
  stored.set('TOKEN_QM', 'secret');
  stored.set('USER_INFO', { id: 1, username: '安安', avatar: '无', skin: '' } as UserInfo);
  vi.spyOn($http, 'getGameConfigInfo').mockResolvedValue(reply({ dev_btn_show: 0 } as never));
  vi.spyOn($http, 'getGroupValidStatus').mockResolvedValue(reply(0));
  vi.spyOn($http, 'getRankList').mockResolvedValue(reply([]));
  app = mount(PageStack, { attachTo: document.body });
});
afterEach(async () => {
  await relaunch('/pages/tabbar/home/index');
  app.unmount();
  vi.useRealTimers();
});

test('the page joins its room and sends heartbeats', async () => {
  await openRoom();
  expect(line().url).toBe('ws://localhost:9999?token=secret&user_id=1&group_id=7');
  line().accept();
  await pass(500);
  expect(line().sent).toEqual([
    '{"type":"chatMessage","data":{"mine":{"username":"安安","avatar":"无","id":1,"mine":true,"type":"group",' +
      '"content":"拼词竞技|联机模式#进入房间#-1"},"to":{"id":7,"user_id":1,"groupname":"一起拼","name":"一起拼","type":"group"}}}',
  ]);
  await pass(4500);
  expect(line().sent[1]).toBe('{"game":"pcjj","heartbeat":0,"type":"heartbeat","start_time":1700000005.5}');
});

test('frames of the other mode are ignored', async () => {
  await openRoom();
  line().accept();
  await receive('#进入房间#-1', {}, '拼词竞技|训练模式');
  expect(app.text()).toContain('赛前准备中，请稍作等待');
  await receive('#进入房间#-1');
  expect(app.text()).not.toContain('赛前准备中，请稍作等待');
});

test('a network that is lost and returns leaves one connection', async () => {
  await sitDown();
  stored.set('networkStatus', false);
  $eventBus.emit('network_event');
  await pass(0);
  expect(app.text()).toContain('网络不稳定，请稍后重试');
  stored.set('networkStatus', true);
  $eventBus.emit('network_event');
  await pass(0);
  expect(app.text()).not.toContain('网络不稳定，请稍后重试');
  expect(Line.all).toHaveLength(1);

  line().drop();
  $eventBus.emit('network_event');
  await pass(5000);
  expect(Line.all).toHaveLength(2);

  line().drop(); // the network works, but the server does not respond
  await pass(3000);
  expect(app.text()).toContain('网络不稳定，请稍后重试');
  line().accept();
  await pass(0);
  expect(app.text()).not.toContain('网络不稳定，请稍后重试');
});

test('when a connection has gone silent, the player soon reads why nothing happens', async () => {
  await sitDown();
  await pass(10_000); // no response to the heartbeat
  expect(app.text()).toContain('网络不稳定，请稍后重试');
  await pass(3000);
  await button('重试').trigger('click');
  expect(app.text()).not.toContain('网络不稳定，请稍后重试');
  await pass(8000); // the new connection does not even open
  expect(line().readyState, 'browsers let no other one begin while it waits').toBe(3);
  expect(app.text()).toContain('网络不稳定，请稍后重试');
  await pass(3000);
  line().accept();
  await pass(0);
  expect(app.text()).not.toContain('网络不稳定，请稍后重试');
});

test.each([
  ['the room has closed', 1006, 1],
  ['the player has lost his seat', 4403, 0],
] as const)('where %s there is only the way back', async (_, code, isClosed) => {
  vi.spyOn($http, 'getGroupValidStatus').mockResolvedValue(reply(isClosed));
  await sitDown();
  line().drop(code);
  await pass(10_000);
  expect(app.text()).toContain('服务器断开，请稍后重试');
  expect(Line.all).toHaveLength(1);
  await button('确定').trigger('click');
  await pass(500);
  expect(topPage.value?.path).toBe('pages/tabbar/home/index');
});

test('a page that opens after its room has closed leads back', async () => {
  const refusal = { code: 400, msg: '房间已解散', data: null as never };
  vi.spyOn($http, 'getGroupInfo').mockResolvedValue(refusal);
  vi.spyOn($http, 'getGroupValidStatus').mockResolvedValue(reply(1));
  await relaunch('/pages/games/pcjj/game_pcjj', { group_info: group, game_mode: mode });
  await pass(0);
  expect(Line.all).toEqual([]);
  expect(app.get('[role=dialog]').text()).toContain('服务器断开，请稍后重试');
});

test('a guest who leaves is first no longer ready, and the connection closes last', async () => {
  await sitDown();
  await button('准备Prepare').trigger('click');
  await app.get('[aria-label=返回]').trigger('click');
  expect(app.text()).toContain('游戏未开始，确定要离开房间吗？离开房间将取消准备');
  await button('是').trigger('click');
  expect(line().commands).toEqual(['#进入房间#-1', '#准备就绪#', '#取消准备#']);
  await pass(500);
  expect(line().commands.at(-1)).toBe('#退出房间#-[]');
  expect(line().readyState).toBe(1);
  await pass(500);
  expect(line().readyState).toBe(3);
});

test.each([
  ['优胜', 1],
  ['完成', 2],
])('a room whose match is over says %s and leads to the results', async (tip, winner) => {
  await openRoom({ is_finished: 1, best_user_list: { bast_user_ids: [winner] } });
  expect(Line.all).toHaveLength(0);
  expect(app.get('[role=dialog]').text()).toContain(tip);
  await pass(1000);
  await button('确定').trigger('click');
  await vi.dynamicImportSettled();
  expect(topPage.value?.path).toBe('pages/games/pcjj/game_pcjj_rank_detail');
});

async function strike(key: string, more?: KeyboardEventInit) {
  document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, ...more }));
  await vi.dynamicImportSettled();
}
async function press(...keys: string[]) {
  for (const key of keys) await strike(key);
}

test('a real keyboard types only while the keyboard on the screen is open', async () => {
  await sitDown();
  await receive('本轮信息：轮次', {
    _gameStatus: 5,
    _test_wordlist: [{ word: 'ant', user_id: 1 }],
    _currentWordIndex: 0,
    _total_user_info: [seat(1)],
  });
  await press('x');
  await receive('#60秒倒计时#', { _downtime60: 1 });
  await press('a', 'Q', '4', 'n', 'Backspace');
  expect(line().commands.slice(1)).toEqual([
    '#点击字母按键#-59:ant:a',
    '#点击字母按键#-59:ant:n',
    '#删除字母按键#-59:ant:a',
  ]);

  await app.get('[aria-label=返回]').trigger('click');
  await press('n', 'Enter');
  expect(line().commands).toHaveLength(4);
});

test('Enter leads on after the match, but not between two rounds', async () => {
  await sitDown();
  await receive('该轮结束', { _gameStatus: 5 });
  await press('Enter');
  expect(topPage.value?.path).toBe('pages/games/pcjj/game_pcjj');
  await receive('比赛结束：冠军出来啦', { _total_user_info: [seat(1, { yousheng: 1 })] });
  await strike('Enter', { repeat: true }); // the key is still held since the last answer
  await press('Enter'); // for an answer that came too late
  await app.get('#yanhuaBox').trigger('click'); // where a key was
  expect(app.text()).toContain('优胜');
  await pass(1000);
  await press('Enter');
  expect(topPage.value?.query).toEqual({ group_id: '7', game_mode: mode });
});
