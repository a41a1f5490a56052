/*
 * Checks the chart's geometry and the conversion of server records into results, using plain calls
 * without a page or mocked requests. The expected coordinates belong to a page width of 375 and
 * change with the factors in chartOf.
 */
import { expect, test } from 'vitest';
import type { AnswerRow } from '@contract/records/results.ts';
import { chartOf } from './chart.ts';
import { earnedWith, ofDay, ofMatch } from './results.ts';

/**
 * Coordinates match within 0.05 pixels, because the expected numbers are rounded.
 */
const near = (...places: [number, number][]) =>
  places.map(([x, y]) => [expect.closeTo(x, 1), expect.closeTo(y, 1)]);
/**
 * The chart is 168.75 by 151.875 with a radius of about 53.16, so the top corner lies at 75.94 -
 * 53.16 = 22.78.
 */
const [top, left, right] = [
  [84.38, 22.78],
  [38.34, 102.52],
  [130.41, 102.52],
] as [number, number][];

// In the last case the time's share 5 / 60 is raised to 0.1, and the accuracy's 0.15 is below 0.2,
// so it is drawn as 0.1 too.
test.each([
  ['as they are', [80, 30, 90], near([84.38, 33.41], [61.36, 89.23], [125.81, 99.86])],
  ['no further than the corners', [300, 90, 100], near(top!, left!, right!)],
  ['never quite in the middle', [0, 0, 0], near([84.38, 70.62], [79.77, 78.6], [88.98, 78.6])],
  [
    'with a little accuracy left out beside hardly any time',
    [0, 5, 15],
    near([84.38, 70.62], [79.77, 78.6], [88.98, 78.6]),
  ],
])('the chart shows values %s', (_, [total_point, total_use_time, accuracy], values) => {
  const chart = chartOf(
    { total_point: total_point!, total_use_time: total_use_time!, accuracy: accuracy! },
    375,
  );
  expect(chart).toMatchObject({ values, axes: near(top!, left!, right!) });
  expect(chart.backdrop).toEqual({ x: 33.75, y: 18.375, width: 101.25, height: 91.125 });
});

test('percentages are rounded separately, and a day without words has 0', () => {
  const words = Array.from({ length: 8 }, (_, place) => ({ wordId: place, isCorrect: place === 3 ? 0 : 1 }));
  // An isCorrect of 0 counts as right: 1 of 8 is 12.5, rounded to 13, and 7 of 8 is 87.5, rounded
  // to 88, so the sum is 101.
  expect(ofDay({ record: JSON.stringify(words) })).toEqual({ rate: { right: 13, wrong: 88 }, words });
  expect(ofDay({})).toEqual({ rate: { right: 0, wrong: 0 }, words: [] });
});

test('a result reads every form in which servers send it', () => {
  const rows = [{ word: 'bee' }];
  const game = (user_answer: unknown) => ({ game_alias: 'jspc', game_short_name: 'A', user_answer });
  // The null game is dropped, while games whose answers are not a list or not valid JSON stay with
  // an empty list.
  const user_game_list = [game(rows), null, game(JSON.stringify(rows)), game('{"a":1}'), game('[')] as never;
  const { sections, figures, player } = ofMatch({ user_game_list });
  expect(sections!.map((section) => section.user_answer)).toEqual([rows, rows, [], []]);
  expect(figures!.map(({ value }) => value)).toEqual(['--', '--', '--']);
  expect(player).toEqual({ name: '', grade: '' });
});

// A perPoint of 0 counts as not given, so the alias decides in the last two rows.
test.each([
  [{ point: 3 }, 5, 'jspc', 3],
  [{}, 5, 'chllk2', 5],
  [{}, 0, 'pcjj3', 1],
  [{}, undefined, 'jggpc', 2],
] as const)('a right answer that says %o earns with %s in %s: %i', (row, perPoint, alias, points) => {
  expect(earnedWith(perPoint)(row as AnswerRow, alias)).toBe(points);
});
