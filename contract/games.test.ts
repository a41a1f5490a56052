/*
 * Compares three columns of the game table with their de-duplicated copies; a repeated value
 * shortens the copy.
 */
import { expect, test } from 'vitest';
import { gameAliases, gameTable } from './games.ts';

test.each(['id', 'name', 'enName'] as const)('no two games have the same %s', (column) => {
  const values = gameAliases.map((alias) => gameTable[alias][column]);
  expect(values).toEqual([...new Set(values)]);
});
