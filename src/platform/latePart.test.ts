import { flushPromises, mount } from '@vue/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import { h } from 'vue';
import { latePart } from './latePart.ts';

afterEach(() => void vi.useRealTimers());

test('a part that could not be loaded shows by itself after the connection is back', async () => {
  vi.useFakeTimers();
  const load = vi.fn(() => Promise.resolve({ __esModule: true, default: { render: () => '设置' } }));
  load.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  const part = latePart(load);
  const page = mount({ render: () => h('main', h(part)) });
  await flushPromises();
  expect(page.text()).toBe('');
  await vi.advanceTimersByTimeAsync(2000);
  expect(page.text()).toBe('设置');
});
