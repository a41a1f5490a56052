import { expect, test } from 'vitest';
import type { RoomRankEntry } from '@contract/records/room.ts';
import { boards } from './boards.ts';

test('winners of the spelling competition come first wherever they stand', () => {
  const entries = [{ yousheng: 0 }, { yousheng: 1 }, { yousheng: 1 }, { yousheng: 0 }] as RoomRankEntry[];
  const ranks = entries.map(boards.pcjj.rank);
  expect(ranks.map(({ place }) => place)).toEqual([1, 1, 1, 4]);
  expect(ranks.map(({ isWinner }) => isWinner)).toEqual([false, true, true, false]);
});
