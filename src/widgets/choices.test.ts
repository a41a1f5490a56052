import { mount } from '@vue/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import NextPartNotice from './popup/NextPartNotice.vue';
import RankingFilter from './RankingFilter.vue';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('the next part begins once: by itself after the countdown, or by the button before it', async () => {
  const notice = mount(NextPartNotice, { props: { show: false, countdownTime: 3 } });
  await notice.setProps({ show: true });
  await vi.advanceTimersByTimeAsync(2000);
  expect(notice.text()).toContain('1s后自动进入下一题');
  await vi.advanceTimersByTimeAsync(5000);
  expect(notice.emitted('confirm')).toHaveLength(1);

  await notice.setProps({ show: false });
  await notice.setProps({ show: true });
  await notice.get('button').trigger('click');
  await vi.advanceTimersByTimeAsync(5000);
  expect(notice.emitted('confirm')).toHaveLength(2);
});

test.each([
  { name: '周榜', asksForSchool: false },
  { name: '全省排名', asksForSchool: true },
  { name: '极速拼词', asksForSchool: false },
])('the filter $name opens', async ({ name, asksForSchool }) => {
  const option = { id: 2, name: '月榜' };
  const filter = mount(RankingFilter, { props: { options: [option], val: '2', name } });
  await filter.get('.label').trigger('click');
  expect(filter.text().includes('年级：全部')).toBe(asksForSchool);
  await filter.get('.chosen').trigger('click');
  expect(filter.emitted('change')).toEqual([[option]]);
  expect(filter.find('.chosen').exists()).toBe(false);
});

test('the wheels open at the grade and the class that the pupil has chosen', async () => {
  const filter = mount(RankingFilter, { props: { options: [], val: '1', name: '学校排名', open: true } });
  const [grade, classes] = filter.findAll('.school button');
  const chosen = () => filter.get('.van-picker-column__item--selected').text();
  for (const [button, text] of [
    [grade!, '三年级'],
    [classes!, '12'],
  ] as const) {
    await button.trigger('click');
    expect(chosen()).toBe('全部');
    const options = filter.findAll('.van-picker-column__item');
    await options.find((option) => option.text() === text)!.trigger('click');
    await filter.get('.van-picker__confirm').trigger('click');
    await button.trigger('click');
    expect(chosen()).toBe(text);
    await filter.get('.van-picker__cancel').trigger('click');
  }
});
