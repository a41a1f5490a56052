import { mount } from '@vue/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { closeTopLayer } from '@/platform/overlays/back.ts';
import { monthColumns } from './columns.ts';
import ConfirmBox from './ConfirmBox.vue';
import DialogBox from './DialogBox.vue';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const button = (box: ReturnType<typeof mount>, text: string) =>
  box.findAll('button').find((one) => one.text().startsWith(text))!;

test('the player can send a new request to a busy server after five seconds', async () => {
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
])('the second button "%s" emits "%s" and nothing else', async (cancelTitle, event) => {
  const box = mount(ConfirmBox, { props: { cancelTitle } });
  await button(box, cancelTitle).trigger('click');
  expect(Object.keys(box.emitted()).filter((name) => name !== 'click')).toEqual([event]);
});

test('the focus stays in a dialog, Escape closes the dialog, and the focus returns to its old place', async () => {
  const page = document.body.appendChild(document.createElement('button'));
  page.focus();
  const box = mount(DialogBox, {
    props: { title: '加入赛点', confirmTitle: '确认', cancelTitle: '返回', showClose: true },
    slots: { default: '<span role="switch" tabindex="0" aria-label="音乐"></span>' },
    attachTo: document.body,
  });
  const focused = () =>
    document.activeElement?.getAttribute('aria-label') ?? document.activeElement?.textContent;
  const press = (key: string, shiftKey = false) => {
    document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key, shiftKey, bubbles: true }));
    return focused();
  };
  expect(focused()).toBe('加入赛点');
  expect([press('Tab'), press('Tab'), press('Tab'), press('Tab')]).toEqual(['关闭', '音乐', '返回', '确认']);
  expect([press('Tab'), press('Tab', true), press('Tab', true)]).toEqual(['关闭', '加入赛点', '确认']);
  press('Escape');
  expect(box.emitted('close')).toHaveLength(1);
  box.unmount();
  expect(document.activeElement).toBe(page);
  page.remove();
});

test('the wheels have no month before the first one and none after the current one', () => {
  const months = monthColumns('2022-11', new Date(2024, 1, 29)).map(({ children }) =>
    children!.map(({ value }) => value),
  );
  expect(months.map(({ length }) => length)).toEqual([2, 12, 2]);
  expect([months[0]![0], months[2]![1]]).toEqual(['2022-11', '2024-02']);
});

test.each([true, false])("the system's back button closes a box with a close button: %s", (showClose) => {
  const box = mount(DialogBox, { props: { title: '加入赛点', confirmTitle: '确认', showClose } });
  expect([closeTopLayer(), box.emitted('close')?.length]).toEqual(showClose ? [true, 1] : [false, undefined]);
  box.unmount();
});
