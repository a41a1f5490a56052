import { expect, test } from 'vitest';
import type { LevelGroup } from '@contract/records/room.ts';
import { characters, contest, english, levelOf } from './groups.ts';
import { matchingLevels } from './hall/useMatching.ts';

test.each([
  ['1', 1, 1, 1],
  ['4', 2, 1, 3],
  ['8', 4, 2, 4],
  ['11', 5, 3, 0],
  ['12', 5, 3, 0],
  ['', 1, 1, 1],
  ['13', 5, 4, 0],
])('a pupil of grade "%s" has his level in each list', (grade, ...levels) => {
  expect([contest, english, characters].map((list) => levelOf(list, grade))).toEqual(levels);
});

const groups = ['primary', 'middle', 'height', 'mix'].map(
  (desc, index) => ({ id: 10 + index, sort_number: index + 1, desc }) as LevelGroup,
);

test.each([
  ['xspc', '8', 11],
  ['xspc', '', 10],
  ['xspc', '13', 12], // no level for this grade: the last group
  ['pcjj', '8', 12],
  ['pcjj', '3', 11],
  ['mlbs', '13', 10],
] as const)('strangers who play %s in grade "%s" are offered group %i first', (alias, grade, id) => {
  const { levels, current } = matchingLevels(alias, groups, grade);
  expect(levels.map(({ desc }) => desc)).not.toContain('mix');
  expect(current!.id).toBe(id);
});
