import { expect, test } from 'vitest';
import type { GameInfo, GameMap } from '@contract/records/game.ts';
import { honeycomb } from './honeycomb.ts';

const names = [...'abcdefghijk'];

const all = (order: string[], changes: Record<string, Partial<GameInfo>> = {}): GameMap =>
  Object.fromEntries(
    order.map((name) => [name, { name, status: 1, test_type: 'out', ...changes[name] } as GameInfo]),
  );

const seen = (games: GameMap, order = names) =>
  honeycomb(games, order).map((page) =>
    page.map((cell) => (typeof cell === 'object' ? cell.game.name + cell.tag : cell)).join(' '),
  );

test('every game has its place, and a hidden game leaves an empty or a surprise cell', () => {
  expect(seen(all(names, { e: { test_type: 'in' }, f: { test_type: '' } }))).toEqual([
    'a b c',
    'd公测 e内测 f',
    'g公测 h公测 surprise',
    'i公测 j公测 k公测',
  ]);
  expect(seen(all(names, { a: { status: 0 }, c: { status: 0 } }))[0]).toBe('empty b surprise');
  expect(seen({})).toEqual(Array(4).fill('empty empty surprise'));
});

test('one more game begins a new page', () => {
  const more = [...names, 'l'];
  expect(seen(all(more), more).at(-1)).toBe('l公测 empty surprise');
});
