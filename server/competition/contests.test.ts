import { expect, test, vi } from 'vitest';
import { addDays, weekdayOf } from '../dates.ts';
import { schoolTour } from './contests.ts';

test('an event keeps its date until it is past, and then gets the next one', () => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse('2027-01-01T08:00+08:00') });
  const first = schoolTour.day;
  expect(weekdayOf(first)).toBe(6);
  vi.setSystemTime(Date.parse(`${first}T21:00+08:00`));
  expect(schoolTour.day).toBe(first);
  vi.setSystemTime(Date.parse(`${addDays(first, 1)}T08:00+08:00`));
  expect(schoolTour.day).toBe(addDays(first, 28));
  vi.useRealTimers();
});
