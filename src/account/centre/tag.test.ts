import { expect, test } from 'vitest';
import { tagOf } from './tag.ts';

test.each([
  [{ tavr_teacher: 0, grade: '3', school_name: '向阳小学' }, '向阳小学/三年级'],
  [{ tavr_teacher: 0, grade: '12', school_name: '' }, '高三'],
  [{ tavr_teacher: 0, grade: '', school_name: '向阳小学' }, ''],
  [{ tavr_teacher: 0, grade: '13', school_name: '向阳小学' }, '向阳小学'],
  [{ tavr_teacher: 1, grade: '', school_name: '向阳小学' }, '向阳小学/老师'],
  [{}, ''],
] as const)('%o is tagged "%s"', (user, tag) => {
  expect(tagOf(user)).toBe(tag);
});
