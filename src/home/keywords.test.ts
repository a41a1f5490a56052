import { expect, test } from 'vitest';
import { findKeywords } from './keywords.ts';

test.each([
  ['训练', ['Zin竞技-训练']],
  ['词', ['Zin竞技-极速拼词,拼词竞技', 'Zin词典-词库,词典,Orlent词库', 'Zin计划-生词本']],
  ['zin', ['Zin竞技-Zin竞技', 'Zin计划-Zin计划']],
  ['spelling', []],
])('searching for %s', (text, labels) => {
  expect(findKeywords(text).map(({ label }) => label)).toEqual(labels);
});

test('an empty field lists everything', () => {
  expect(findKeywords('').map(({ label }) => label.split(/[-,]/).length - 1)).toEqual([9, 5, 5]);
});
