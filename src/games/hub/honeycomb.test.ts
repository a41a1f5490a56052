import { expect, test } from 'vitest';
import type { GameInfo, GameMap } from '@contract/records/game.ts';
import { roomGames } from '../catalog.ts';
import { honeycomb } from './honeycomb.ts';

const all = (changes: Record<string, Partial<GameInfo>> = {}): GameMap =>
  Object.fromEntries(
    roomGames.map(({ alias, name }) => [
      name,
      { alias, name, status: 1, test_type: 'out', ...changes[alias] } as GameInfo,
    ]),
  );

const seen = (games: GameMap) =>
  honeycomb(games).map((page) =>
    page.map((cell) => (typeof cell === 'object' ? cell.game.alias + cell.tag : cell)).join(' '),
  );

test('every game has its place, and a hidden one leaves its cell empty or to chance', () => {
  expect(seen(all({ xspc: { test_type: 'in' }, hysc: { test_type: '' } }))).toEqual([
    'pcjj jspc zmjl',
    'cytz公测 xspc内测 hysc',
    'jggpc公测 nwwd公测 surprise',
    'sqpp公测 mlbs公测 fktyz公测',
  ]);
  expect(seen(all({ pcjj: { status: 0 }, zmjl: { status: 0 } }))[0]).toBe('empty jspc surprise');
  expect(seen({})).toEqual(Array(4).fill('empty empty surprise'));
});
