import { expect, test } from 'vitest';
import type { PlanDay } from '@contract/records/plan.ts';
import { planName } from './create/planName.ts';
import { weeksOf } from './month.ts';
import { paceOf } from './pace.ts';
import { isSpelt } from './spelling.ts';

test.each([
  ['begins on a Saturday and ends on a Sunday', 2024, 6, 6, [26, 27, 28, 29, 30, 31], [1, 2, 3, 4, 5, 6]],
  ['fills four weeks', 2026, 2, 4, [], []],
  ['begins a year', 2027, 1, 6, [27, 28, 29, 30, 31], [1, 2, 3, 4, 5, 6]],
])('a month that %s', (_, year, month, weeks, before, after) => {
  const grid = weeksOf(year, month);
  expect(grid).toHaveLength(weeks);
  const cells = grid.flat();
  const own = cells.filter(({ isOwn }) => isOwn).map(({ day }) => day);
  expect(own).toEqual(Array.from({ length: new Date(year, month, 0).getDate() }, (__, index) => index + 1));
  expect(cells.map(({ day }) => day)).toEqual([...before, ...own, ...after]);
});

test('a day of the plan is shown at its date, also in a neighbouring month', () => {
  const day = { id: '7-1', year: 2026, month: 12, day: 31, state: 1 } as PlanDay;
  const cells = weeksOf(2027, 1, [day]).flat();
  expect(cells.filter(({ planDay }) => planDay)).toEqual([
    { year: 2026, month: 12, day: 31, isOwn: false, planDay: day },
  ]);
});

test.each([
  [1000, 10, 100, 8],
  [1000, 120, 9, 84],
  [37, 10, 4, 7],
  [5, 10, 1, 4],
])('%i words at %i a day take %i days of %i minutes', (all, words, days, minutes) => {
  expect(paceOf(all, words)).toMatchObject({ words, days, minutes });
});

test('a plan ends after its days', () => {
  expect(paceOf(1000, 10, new Date(2026, 11, 20, 9)).end).toBe('2027年03月30日');
});

test.each([
  ['colour/color', 'color', true],
  ['colour/color', 'colour', true],
  [' ice cream ', 'icecream', true],
  ['T-shirt', 'tshirt', true],
  ['Mr.', 'mr', true],
  ['café', 'cafe', true],
  ['Café', 'cafe', true],
  ['École', 'ecole', false],
  ['apple', 'aple', false],
])('"%s" written as "%s": %s', (spell, text, isRight) => {
  expect(isSpelt(spell, text)).toBe(isRight);
});

test.each([
  ['ab🎉', 'ab'],
  ['👨‍👩‍👧1️⃣❤️我的', '我的'],
  ['一二三四五六七八九十十一十二', 'before'],
  ['一二三四五六七八九十十一🎉', '一二三四五六七八九十十一'],
])('a plan named "%s" is called "%s"', (text, name) => {
  expect(planName(text, 'before')).toBe(name);
});
