/*
 * Passes the turn around four seats, using a real match and table on a stub room that shows
 * nothing.
 */
import { expect, test } from 'vitest';
import { Match } from './match.ts';
import type { Room } from './room.ts';
import { newSeat } from './seat.ts';
import { Table } from './table.ts';

test('the turn goes to the next player who has not tried yet', async () => {
  const players = ['安安', '乐乐', '可可', '圆圆'].map((name, place) => newSeat(place + 1, place + 1, name));
  const match = new Match({ players, show: () => undefined } as unknown as Room);
  // Skips the 1.5 seconds that `passTurn` waits before each change.
  match.wait = async () => undefined;
  const table = new Table(match, { items: [{ word: 'cat' }], play: async () => undefined });

  // Starting on the third seat makes the order wrap from the fourth to the first.
  let seat = players[2]!;
  table.turnOf(seat);
  const order = [];
  for (const _ of players.slice(1)) order.push((seat = await table.passTurn(match, seat)).username);
  expect(order).toEqual(['圆圆', '安安', '乐乐']);
});
