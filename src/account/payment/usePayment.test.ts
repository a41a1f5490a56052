import { afterEach, expect, test, vi } from 'vitest';
import { paymentStates, type PaymentState } from '@contract/records/order.ts';
import { $http } from '@/core/http.ts';
import { inPage } from '@/platform/pages/testing.ts';
import { usePayment } from './usePayment.ts';

const { pending, paid, failed, cancelled } = paymentStates;

/** The server responds with these states in turn and repeats the last one. `undefined` is a failed request. */
async function poll(...states: (PaymentState | undefined)[]) {
  const ask = vi.spyOn($http, 'tavrPaymentStatus').mockImplementation(async () => {
    const status = states.length > 1 ? states.shift() : states[0];
    if (!status) throw new Error('request:fail');
    return { code: 200, msg: '', data: { status } };
  });
  const { pollPayment } = await inPage(usePayment);
  vi.useFakeTimers();
  const done = vi.fn();
  const counts: number[] = [];
  void pollPayment('one', (count) => counts.push(count)).then(done);
  return { ask, done, counts };
}

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test.each([
  { states: [paid], milliseconds: 0, outcome: 'paid' },
  { states: [pending, undefined, paid], milliseconds: 4000, outcome: 'paid' },
  { states: [pending, failed], milliseconds: 2000, outcome: 'failed' },
  { states: [cancelled], milliseconds: 0, outcome: 'failed' },
  { states: [pending], milliseconds: 30_000, outcome: 'unknown' },
])('$states end after $milliseconds ms as $outcome', async ({ states, milliseconds, outcome }) => {
  const { done, ask, counts } = await poll(...states);
  await vi.advanceTimersByTimeAsync(Math.max(0, milliseconds - 1));
  if (milliseconds) expect(done).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(done).toHaveBeenCalledWith(outcome);
  expect(counts).toEqual(Array.from({ length: ask.mock.calls.length }, (_, index) => index + 1));
  expect(counts.length).toBeLessThanOrEqual(15);
});

test('polling ends when the page closes', async () => {
  const { ask, done } = await poll(pending);
  await vi.advanceTimersByTimeAsync(2000);
  await inPage(() => undefined); // opens another page in its place
  await vi.advanceTimersByTimeAsync(60_000);
  expect([ask.mock.calls.length, done.mock.calls]).toEqual([2, []]);
});
