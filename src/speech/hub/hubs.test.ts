import { expect, test } from 'vitest';
import type { TestTypeInfo } from '@contract/records/assessment.ts';
import { detailQuery } from './hubs.ts';

const type: TestTypeInfo = {
  id: 5,
  title: '场景配音',
  alias: 'cjpy',
  content: 'Scene Dubbing',
  test_type: 'in',
  status: 1,
};

test.each([
  ['一年级', '8001'],
  ['高三', '8012'],
  ['', undefined],
])('a test for "%s" is asked for as %s', (grade, code) => {
  const query = detailQuery(type, grade);
  expect(query?.grade_id).toBe(code);
  expect(Object.keys(query ?? {}).join()).toBe(code ? 'grade_id,type_id,type,grade,alias,en,flag' : '');
});
