import { expect, test } from 'vitest';
import type { GameAlias } from '@contract/games.ts';
import type { PlayMode } from '@contract/rooms.ts';
import { seat, trialRoom } from './testing.ts';
import { useLobby } from './useLobby.ts';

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
