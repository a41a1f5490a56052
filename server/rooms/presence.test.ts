/*
 * Drives the presence of two connected players with fake timers, to see when an absent one counts
 * as gone and when the match waits for him. Leaving only adds a name to a list.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { noteReachable, Presence } from './presence.ts';
import { newSeat } from './seat.ts';

const minutes = (count: number) => vi.advanceTimersByTime(count * 60_000);

function twoPlayers() {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const seats = [newSeat(1, 1, 'Anna'), newSeat(2, 2, 'Bert')] as const;
  const left: string[] = [];
  const presence = new Presence({
    people: () => [...seats],
    isPlaying: () => true,
    leave: ({ username }) => left.push(username),
  });
  const [anna, bert] = [vi.fn(), vi.fn()];
  presence.arrive(seats[0], anna);
  presence.arrive(seats[1], bert);
  return { seats, left, presence, anna, bert };
}

test('a player who does not come back in three minutes has left, but not while the server is off', () => {
  const { seats, left, presence, anna, bert } = twoPlayers();
  presence.lose(seats[0], anna);
  minutes(1);
  noteReachable(false);
  presence.lose(seats[1], bert);
  minutes(30);
  noteReachable(true);
  // The three minutes count anew from the moment the server is reachable. Anna's timer fires after
  // two of them, finds one minute left and waits again, so she leaves only after the last step
  // below.
  minutes(2);
  expect(left).toEqual([]);
  presence.arrive(seats[1], bert);
  minutes(1);
  expect(left).toEqual(['Anna']);
});

test('the match waits for a player until he is back, but not when another of his connections dies later', () => {
  const { seats, presence, anna } = twoPlayers();
  presence.lose(seats[0], anna);
  expect(seats[0].isAwaited).toBe(true);
  presence.arrive(seats[0], anna);
  // This second connection stays open, so losing the first one is no absence and does not make the
  // match wait again.
  presence.arrive(seats[0], () => undefined);
  presence.lose(seats[0], anna);
  expect(seats[0].isAwaited).toBe(false);
});
