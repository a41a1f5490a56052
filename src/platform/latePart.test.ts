import { flushPromises, mount } from '@vue/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import { latePart } from './latePart.ts';

afterEach(() => void vi.useRealTimers());

test('a part that did not arrive shows by itself once the line is back', async () => {
  vi.useFakeTimers();
  const load = vi.fn(() => Promise.resolve({ default: { render: () => '设置' } }));
  load.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  const page = mount(latePart(load));
  await flushPromises();
  expect(page.text()).toBe('');
  await vi.advanceTimersByTimeAsync(2000);
  expect(page.text()).toBe('设置');
});
