import { beforeEach, expect, test, vi } from 'vitest';
import type { GameAlias } from '@contract/games.ts';
import type { PlayMode } from '@contract/rooms.ts';
import { seat, trialRoom } from './testing.ts';
import { useLobby } from './useLobby.ts';

beforeEach(() => void vi.useFakeTimers());

const tooFew = '至少2个人才可以开始游戏';
const notReady = '还有人未准备，不可以开始游戏';

test.each<[GameAlias, PlayMode, ready: number[], obstacle: string | undefined]>([
  ['pcjj', '联机模式', [1], tooFew],
  ['pcjj', '联机模式', [1, 0], tooFew],
  ['pcjj', '联机模式', [1, 1, 0], notReady],
  ['pcjj', '联机模式', [1, 1, 1], undefined],
  ['pcjj', '训练模式', [1], undefined],
  ['jspc', '联机模式', [1], ''],
  ['jspc', '联机模式', [1, 1], undefined],
])('%s, %s: with the players %j the host is told "%s"', (alias, mode, ready, obstacle) => {
  const { room } = trialRoom(alias, mode);
  room.state.seats = ready.map((status, place) => seat(place + 1, { status }));
  expect(useLobby(room).obstacle).toBe(obstacle);
});

test.each([
  [300, 400, 8],
  [300, 700, 2],
  [2000, 400, 9],
])('with responses after %i ms, a guest who presses every %i ms is ready', async (late, every, presses) => {
  const { room } = trialRoom('pcjj');
  room.group.user_id = 2;
  room.state.seats = [seat(1, { status: 0 })];
  room.send = (verb) =>
    void setTimeout(() => (room.state.seats = [seat(1, { status: verb === '准备就绪' ? 1 : 0 })]), late);
  const lobby = useLobby(room);
  for (let count = 0; count < presses; count++) {
    await vi.advanceTimersByTimeAsync(every);
    lobby.toggleReady();
  }
  await vi.advanceTimersByTimeAsync(late + 1000);
  expect(lobby.ownSeat?.status).toBe(1);
  lobby.toggleReady();
  await vi.advanceTimersByTimeAsync(late);
  expect(lobby.ownSeat?.status, 'a second later, "取消" works at once').toBe(0);
});
