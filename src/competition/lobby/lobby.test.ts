import { expect, test } from 'vitest';
import type { MatchGame } from '@contract/records/stage.ts';
import { placeIn } from './useStageLobby.ts';

type Status = MatchGame['status'];

test.each<[match: Status, games: Status[], place: number, status: Status]>([
  [0, [0, 0, 0], 0, 0],
  [1, [2, 1, 0], 1, 1],
  [1, [2, 2, 0], 2, 1],
  [1, [2, 2, 2], 2, 2],
  [2, [2, 2, 2], 2, 2],
])('in a match at %i, games at %j lead to no. %i', (match, games, place, status) => {
  const list = games.map((one, id) => ({ id, status: one }) as MatchGame);
  expect(placeIn(list, match)).toEqual({ game: list[place], status });
});
