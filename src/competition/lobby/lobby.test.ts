/*
 * Checks how `resumed` merges two states of a game.
 */
import { expect, test } from 'vitest';
import type { MatchGame } from '@contract/records/stage.ts';
import { resumed } from '../timed/keptGame.ts';

test('a game continues after the passed words, and another game at the position from the server', () => {
  const place = (id: number, current_index: number, current_time = 50) =>
    ({ id, current_index, current_time }) as MatchGame;
  // The higher index wins, but the time stays that of the first argument: indexes 3 and 5 give 5,
  // with time 50 instead of 20.
  expect(resumed(place(1, 3), place(1, 5, 20))).toEqual(place(1, 5));
  expect(resumed(place(1, 3), place(1, 2))).toEqual(place(1, 3));
  expect(resumed(place(1, -1), place(2, 5))).toEqual(place(1, -1));
});
