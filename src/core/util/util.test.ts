import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { PlanGroup, PlanInfo } from '@contract/records/plan.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { $config } from '../settings.ts';
import { stored } from '../stored.ts';
import {
  changeNumber,
  checkInternetSpeed,
  convertNumber,
  deepClone,
  definitionVoiceUrl,
  fnCheckResultOnlyTips,
  getLastItems,
  getRandomFromArray,
  getVersionNumber,
  gradeLabel,
  isallowInput,
  noDoubleClick,
  sec_to_time,
  timeInChina,
} from './index.ts';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/** Each row is a case: arguments and result. */
function table<Args extends unknown[]>(
  call: (...args: Args) => unknown,
  cases: [args: Args, result: unknown][],
) {
  test.each(cases)(`${call.name}(%j) gives %j`, (args, result) => expect(call(...args)).toEqual(result));
}

describe('numbers as text', () => {
  table(convertNumber, [
    [[1], '第一题 | First Question'],
    [[10], '第十题 | Tenth Question'],
    [[12], '第十二题 | Twelfth Question'],
    [[20], '第二十题 | Twentieth Question'],
    [[21], '第二十一题 | Twenty-first Question'],
    [[39], '第三十九题 | Thirty-ninth Question'],
    [[40], '第四十题 | Fortieth Question'],
    [[41], 'More'],
    [['3'], 'More'],
  ]);
  table(changeNumber, [
    [[0, 2], 0],
    [['', 2], 0],
    [[12345, 2], '12345'],
    [[99999.9, 2], '99999'],
    [[100000, 2], '10万'],
    [[123456, 2], '12.34万'],
    [[99999999, 2], '9999.99万'],
    [[123456789, 2], '1.23亿'],
  ]);
  table(sec_to_time, [
    [[0], '00:00:00'],
    [['125'], '00:02:05'],
    [[360000], '100:00:00'],
    [[-1], ''],
  ]);
  table(getVersionNumber, [
    [[''], 0],
    [[0], 0],
    [[6], 60000],
    [['6.0.0'], 60000],
    [['6.1.12'], 60112],
    [['6.x'], NaN],
  ]);
  table(gradeLabel, [
    [[1], '一年级'],
    [['12'], '高三'],
  ]);
});

describe('spoken and typed input', () => {
  table(fnCheckResultOnlyTips, [
    [['What is the definition?'], 'word'],
    [['telephone'], 'word'],
    [['part of which'], 'part_of_speech'],
    [['where does it come from'], 'origin'],
    [['DEFINITION.'], 'definition'],
    [['hello'], '未匹配'],
    [['  '], undefined],
  ]);
  table(isallowInput, [
    [['a'], true],
    [['4'], true],
    [['del'], true],
    [['A'], false],
    [['5'], false],
    [['Backspace'], false],
  ]);

  test('taps count only when more than the interval has passed since the last one that counted', () => {
    const action = vi.fn();
    const guarded = noDoubleClick(action);
    for (const [wait, tap] of [
      [0, 'at 0'],
      [500, 'at 500'],
      [300, 'at 800'],
      [1, 'at 801'],
    ] as const) {
      vi.advanceTimersByTime(wait);
      guarded(tap);
    }
    expect(action.mock.calls).toEqual([['at 0'], ['at 801']]);
  });
});

describe('records and lists', () => {
  test('the plan card shows the first unfinished plan of the latest month, else a finished one', () => {
    const plan = (name: string) =>
      ({
        name,
        clockDays: name.startsWith('done') ? 3 : 2,
        finishDays: 3,
        isOver: name.startsWith('over'),
      }) as PlanInfo;
    const year = (...months: string[][]): PlanGroup => ({
      mouthList: months.map((names) => ({ time: '2025', list: names.map(plan) })),
    });
    expect(getLastItems([])).toMatchObject({ name: '请创建您的Zin计划', allWordCount: 0 });
    expect(getLastItems([year([], [])])).toEqual({});
    expect(getLastItems([year(['a'], ['b', 'c']), year(['d', 'e'], [])])).toMatchObject({ name: 'd' });
    expect(getLastItems([year(['a', 'b']), year(['done 1'], [])])).toMatchObject({ name: 'a' });
    expect(getLastItems([year(['a'], ['over'])])).toMatchObject({ name: 'a' });
    expect(getLastItems([year(['done 1']), year(['done 2'])])).toMatchObject({ name: 'done 2' });
  });

  test('a deep copy shares no data with the original', () => {
    const original = { day: new Date(5), list: [{ word: 'bee' }], none: null };
    const copy = deepClone(original);
    expect(copy).toEqual(original);
    copy.list[0]!.word = 'ant';
    copy.day.setTime(9);
    expect(original).toEqual({ day: new Date(5), list: [{ word: 'bee' }], none: null });
  });

  test('a random element is removed from its list', () => {
    const list = ['only'];
    expect(getRandomFromArray(list)).toBe('only');
    expect(list).toEqual([]);
    expect(getRandomFromArray(list)).toBeUndefined();
  });

  test('the URLs of word clips contain the word unchanged', () => {
    expect(definitionVoiceUrl("o'clock")).toBe(`${$config.cdn}/qox/word/alvoice/o'clock-definition.mp3`);
  });
});

test.each([
  [1, 2.0004, false],
  [1, 2.0006, true],
  [0, 9, false],
] as const)(
  'with the notice set to %i, a heartbeat response after %d s shows a message: %s',
  (status, delay, told) => {
    stored.set('internet_speed_tip_status', status);
    stored.set('internet_speed_tip_interval', 2);
    toastMessage.value = undefined;
    checkInternetSpeed({ start_time: Date.now() / 1000 - delay });
    expect(toastMessage.value).toEqual(told ? { text: '当前网络不稳定', icon: 'error' } : undefined);
  },
);

test.each(['UTC', 'Asia/Shanghai', 'America/New_York'])('a device in %s knows the date in China', (zone) => {
  vi.stubEnv('TZ', zone);
  const day = timeInChina(new Date('2027-02-28T16:30Z'));
  expect([day.getMonth() + 1, day.getDate(), day.getHours()]).toEqual([3, 1, 0]);
  vi.unstubAllEnvs();
});
