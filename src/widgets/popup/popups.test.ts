import { mount } from '@vue/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import ConfirmBox from './ConfirmBox.vue';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const button = (box: ReturnType<typeof mount>, text: string) =>
  box.findAll('button').find((one) => one.text().startsWith(text))!;

test('a busy server gets five seconds of rest before the next try', async () => {
  const props = { confirmTitle: '稍后重试', cancelTitle: '取消', showCountdown: true };
  const box = mount(ConfirmBox, { props });
  const seen = [];
  for (let second = 0; second < 7; second++) {
    await button(box, '稍后重试').trigger('click');
    seen.push([button(box, '稍后重试').text(), box.emitted('confirm')?.length ?? 0]);
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(seen).toEqual([
    ['稍后重试(5s)', 0],
    ['稍后重试(4s)', 0],
    ['稍后重试(3s)', 0],
    ['稍后重试(2s)', 0],
    ['稍后重试(1s)', 0],
    ['稍后重试(0s)', 1],
    ['稍后重试(0s)', 2],
  ]);
});

test.each([
  ['取消', 'cancel'],
  ['重新打卡', 'replaceToZinPlan'],
  ['分享', 'shareBindTap'],
])('the second button "%s" tells the page "%s" and nothing else', async (cancelTitle, event) => {
  const box = mount(ConfirmBox, { props: { cancelTitle } });
  await button(box, cancelTitle).trigger('click');
  expect(Object.keys(box.emitted()).filter((name) => name !== 'click')).toEqual([event]);
});
