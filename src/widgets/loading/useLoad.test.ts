import { flushPromises } from '@vue/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { loadingTitle } from '@/platform/overlays/loading.ts';
import { goBack, openPage, registerPages, type Address } from '@/platform/pages/index.ts';
import { $http } from '@/core/http.ts';
import { inPage } from '@/platform/pages/testing.ts';
import { useLoad } from './useLoad.ts';

const reply = (data: string, code = 200, msg = '') => ({ code, msg, data });
const unreachable = () => Promise.reject(new Error('request:fail'));

afterEach(() => vi.useRealTimers());

test('failed data is loaded when the network is back, and then not again', async () => {
  const ask = vi.fn(unreachable as () => Promise<ReturnType<typeof reply>>);
  const use = vi.fn();
  const words = await inPage(() => useLoad(ask, { use }));
  await flushPromises();
  expect(words).toMatchObject({ data: undefined, hasFailed: true, isLoading: false });

  vi.useFakeTimers();
  ask.mockResolvedValue(reply('bee'));
  for (let times = 0; times < 2; times++) {
    dispatchEvent(new Event('online'));
    await vi.advanceTimersByTimeAsync(2000);
  }
  expect(words).toMatchObject({ data: 'bee', hasFailed: false });
  expect([ask.mock.calls.length, use.mock.calls]).toEqual([2, [['bee']]]);
});

test('a request without a response is repeated once, without a message and only while its page shows', async () => {
  vi.useFakeTimers();
  const sent = vi.fn(() => new Promise((_, reject) => setTimeout(reject, 100)));
  vi.stubGlobal('fetch', sent);
  registerPages([{ path: 'cover', view: async () => ({ default: { render: () => null } }) }]);
  await inPage(() => useLoad(() => $http.getConfigInfo()));
  await openPage('/cover' as Address);
  await vi.advanceTimersByTimeAsync(5000);
  expect(sent).toHaveBeenCalledTimes(1);

  await goBack();
  await vi.advanceTimersByTimeAsync(2000);
  toastMessage.value = undefined;
  await vi.advanceTimersByTimeAsync(20_000);
  expect([sent.mock.calls.length, toastMessage.value, loadingTitle.value]).toEqual([3, undefined, undefined]);
});

test('data stays visible when reloading it fails, and is removed when loading other data fails', async () => {
  const ask = vi.fn(async () => reply('first group'));
  const group = await inPage(() => useLoad(ask));
  await flushPromises();
  ask.mockResolvedValue(reply('', 402, '比赛未开始'));
  await group.load();
  expect(group).toMatchObject({ data: 'first group', hasFailed: true, reason: '比赛未开始' });
  await group.start();
  expect(group.data).toBeUndefined();
});

test('a response that arrives after the response to a later request is ignored', async () => {
  const replies: ((found: ReturnType<typeof reply>) => void)[] = [];
  const ask = () => new Promise<ReturnType<typeof reply>>((resolve) => replies.push(resolve));
  const group = await inPage(() => useLoad(ask));
  const later = group.start();
  replies[1]!(reply('second group'));
  await later;
  replies[0]!(reply('first group'));
  await flushPromises();
  expect(group.data).toBe('second group');
});
