/*
 * Checks the layout of the course map, its path and its header with small courses that are built
 * from lists of statuses. The expected numbers follow from the rows in `map.ts`: a pattern of
 * three steps repeats every 520, starting at 60.
 */
import { expect, test } from 'vitest';
import type { StudyStage, StudyStatus } from '@contract/records/learning.ts';
import { heightOf, numeral, stageInHand, stepsOf, wayBetween } from './map.ts';

/** Stages. Each argument lists the status of the stage, then those of its units. */
const course = (...stages: [StudyStatus, ...StudyStatus[]][]) =>
  stages.map(([status, ...units], index) => ({
    stage_id: index + 1,
    progress: { status },
    units: units.map((unit, number) => ({ unit_id: 10 * (index + 1) + number, progress: { status: unit } })),
    stage_test: { assessment_id: index + 1, assessment_name: '' },
  })) as unknown as StudyStage[];

test('units are counted over all stages, and every stage ends with its test', () => {
  const steps = stepsOf(
    course(['ready_for_test', 'completed', 'completed'], ['not_started', 'ready', 'not_started']),
  );
  // A test takes a place on the map but no number, so the unit after it is 3.
  expect(steps.map(({ number, look, top, left }) => [number, look, top, left])).toEqual([
    [1, 'completed', 60, 50],
    [2, 'completed', 320, 22],
    [undefined, 'current', 320, 78],
    [3, 'current', 580, 50],
    [4, 'locked', 840, 22],
    [undefined, 'locked', 840, 78],
  ]);
});

// A status without an entry of its own, such as "in_progress", counts as locked.
test.each([
  ['completed', 'completed'],
  ['ready_for_test', 'current'],
  ['in_progress', 'locked'],
  ['locked', 'locked'],
] as const)('the test of a stage that is %s is %s', (status, look) => {
  expect(stepsOf(course([status])).map((step) => step.look)).toEqual([look]);
});

test('the path bends to the left after a step in the middle, and to the right before one', () => {
  const steps = stepsOf(course(['in_progress', 'completed', 'ready', 'locked', 'locked']));
  const ways = steps.slice(1).map((step, index) => wayBetween(steps[index]!, step));
  // The decimals are cut off, as in 151.8 for 22 % of 690. The last bend is smaller because the
  // middle of a test is 50 below its edge, not 64: 890 - 644 = 246, so the radius is 123.
  expect(ways.map((way) => way.replace(/\.\d+/g, ''))).toEqual([
    'M345 124H151a130 130 0 0 0 0 260',
    'M151 384L538 384',
    'M538 384a130 130 0 0 1 0 260H345',
    'M345 644H151a123 123 0 0 0 0 246',
  ]);
});

test.each([
  [0, 1500],
  [7, 1500],
  [8, 1680],
  [10, 1940],
])('a map of %d steps is %d high', (count, height) => {
  const units = Array.from({ length: count }, () => 'locked' as const);
  const stages = course(['locked', ...units]).map((stage) => ({ ...stage, stage_test: undefined }));
  // The eighth step has its edge at 60 + 2 * 520 + 260 = 1360, and 320 more make 1680. Up to seven
  // steps, the minimum of 1500 holds.
  expect(heightOf(stepsOf(stages))).toBe(height);
});

test('the header names the first stage with an uncompleted unit, or the last stage', () => {
  const half = course(
    ['completed', 'completed'],
    ['in_progress', 'completed', 'ready'],
    ['locked', 'locked'],
  );
  expect(stageInHand(half)?.stage_id).toBe(2);
  expect(stageInHand(course(['completed', 'completed'], ['completed', 'completed']))?.stage_id).toBe(2);
  expect(stageInHand([])).toBeUndefined();
});

// The tens digit is left out for 10 to 19, and the ones digit when it is zero.
test.each([
  [1, '一'],
  [10, '十'],
  [11, '十一'],
  [20, '二十'],
  [35, '三十五'],
  [99, '九十九'],
  [100, '100'],
])('%d is written %s', (number, text) => expect(numeral(number)).toBe(text));
