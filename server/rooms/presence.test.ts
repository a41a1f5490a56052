import { expect, onTestFinished, test, vi } from 'vitest';
import { noteReachable, Presence } from './presence.ts';
import { newSeat } from './seat.ts';

const minutes = (count: number) => vi.advanceTimersByTime(count * 60_000);

test('a player who does not come back in three minutes has left, but not while the server is off', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const seats = [newSeat(1, 1, 'Anna'), newSeat(2, 2, 'Bert')];
  const left: string[] = [];
  const place = {
    people: () => seats,
    isPlaying: () => true,
    leave: ({ username }: { username: string }) => left.push(username),
  };
  const presence = new Presence(place);
  const [anna, bert] = [vi.fn(), vi.fn()];
  presence.arrive(seats[0]!, anna);
  presence.arrive(seats[1]!, bert);

  presence.lose(seats[0]!, anna);
  minutes(1);
  noteReachable(false);
  presence.lose(seats[1]!, bert);
  minutes(30);
  noteReachable(true);
  minutes(2);
  expect(left).toEqual([]);
  presence.arrive(seats[1]!, bert);
  minutes(1);
  expect(left).toEqual(['Anna']);
});
