/*
 * Tests the paged list through its promises, its visible state and the page numbers it requests.
 * Each test supplies its own `load`, which plays the server, and runs `usePagedList` inside a page
 * because it relies on the page's visibility and timers. Together they cover order and repetition,
 * late responses, removed rows and lost requests.
 */
import { expect, test, vi } from 'vitest';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { inPage } from '@/platform/pages/testing.ts';
import { usePagedList, type ListPage } from './usePagedList.ts';

const page = (isLast: boolean, ...ids: number[]): ListPage<{ id: number }> => ({
  rows: ids.map((id) => ({ id })),
  isLast,
});

test('pages load in order, a failed one is requested again, and none after the last one', async () => {
  const load = vi
    .fn<(page: number) => Promise<ListPage<{ id: number }> | undefined>>()
    .mockResolvedValueOnce(page(false, 1, 2))
    .mockRejectedValueOnce(new Error('out of reach'))
    .mockResolvedValueOnce(undefined)
    .mockResolvedValueOnce(page(true, 2, 3));
  const { list, start, more } = await inPage(() => usePagedList(load, { keyOf: ({ id }) => id }));
  await start();
  // The second call finds the first still asking and returns false without a request, so page 2 is
  // requested once here.
  await Promise.all([more(), more()]);
  expect(list).toMatchObject({ failed: true, loading: false, rows: { length: 2 } });
  expect(await more()).toBe(false);
  expect(await more()).toBe(true);
  await more();
  expect(list).toMatchObject({ failed: false, finished: true, rows: [{ id: 1 }, { id: 2 }, { id: 3 }] });
  // Page 2 is requested three times: rejected, undefined, then found. Its row 2 is already shown
  // and is dropped by key. The call after the last page sends nothing.
  expect(load.mock.calls.map(([wanted]) => wanted)).toEqual([1, 2, 2, 2]);
});

// The query is read at each start, so the two requests carry different words and the map can
// answer them in reverse order. The old one resolves to false and leaves row 7 alone.
test('after a new start, late responses for the old list are ignored', async () => {
  let wanted = 'old';
  const replies = new Map<string, (found: ListPage<{ id: number }>) => void>();
  const { list, start } = await inPage(() =>
    usePagedList(
      (_, query: string) => new Promise<ListPage<{ id: number }>>((resolve) => replies.set(query, resolve)),
      { query: () => wanted },
    ),
  );
  const earlier = start();
  wanted = 'new';
  const later = start();
  replies.get('new')!(page(true, 7));
  expect(await later).toBe(true);
  replies.get('old')!(page(false, 1, 2, 3));
  expect(await earlier).toBe(false);
  expect(list).toMatchObject({ finished: true, rows: [{ id: 7 }] });
});

// Pages hold 2 rows, and 1 to 4 are shown. After one removal the server's page 2 is 4 and 5, so
// page 2 is requested again and the known 4 is dropped. After three removals the list goes back
// two pages, and page 1 replaces the rows with 4 and 5.
test.each([1, 3])('no row is skipped after %i rows were removed', async (count) => {
  const onServer = [1, 2, 3, 4, 5, 6, 7].map((id) => ({ id }));
  const load = (wanted: number) => {
    const rows = onServer.slice(2 * wanted - 2, 2 * wanted);
    return Promise.resolve({ rows, isLast: rows.length < 2 });
  };
  const { list, start, more, remove } = await inPage(() => usePagedList(load, { keyOf: ({ id }) => id }));
  await start();
  await more();
  for (let removed = 0; removed < count; removed++) remove(onServer.shift()!);
  expect(list.rows).toEqual([{ id: 2 }, { id: 3 }, { id: 4 }].slice(count - 1));
  while (!list.finished) await more();
  expect(list.rows).toEqual(onServer);
});

test('a page that got no response is asked for once more by itself, and then only when the pupil wants it', async () => {
  vi.useFakeTimers();
  const load = vi.fn<() => Promise<ListPage<{ id: number }>>>().mockRejectedValue(new Error('out of reach'));
  const { list, start, more } = await inPage(() => usePagedList(load, { trouble: '加载失败' }));
  // The number is the total of requests after each round. The first round sends two, the start and
  // one silent repeat. The second sends just the one asked for, since the repeat follows only the
  // first loss in a row.
  for (const requests of [2, 3]) {
    await (requests === 2 ? start() : more());
    expect(toastMessage.value?.text).toBe('加载失败');
    // Cleared so that the check a minute later proves the silent repeat showed no message of its
    // own.
    toastMessage.value = undefined;
    await vi.advanceTimersByTimeAsync(60_000);
    expect([load.mock.calls.length, list.failed, toastMessage.value]).toEqual([requests, true, undefined]);
  }
  load.mockResolvedValue(page(true, 1));
  await more();
  expect(list).toMatchObject({ failed: false, rows: [{ id: 1 }] });
  vi.useRealTimers();
});
