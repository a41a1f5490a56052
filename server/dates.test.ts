import { afterEach, expect, test, vi } from 'vitest';
import { addDays, dateOf, momentOf, noonOf, weekdayOf } from './dates.ts';

afterEach(() => vi.unstubAllEnvs());

test.each(['UTC', 'Asia/Shanghai', 'America/New_York'])('a server in %s uses the dates in China', (zone) => {
  vi.stubEnv('TZ', zone);
  const midnight = Date.parse('2027-02-28T16:00Z');
  expect([midnight - 1, midnight].map(dateOf)).toEqual(['2027-02-28', '2027-03-01']);
  expect(momentOf(midnight - 1)).toBe('2027-02-28 23:59');
  expect(dateOf(noonOf('2027-03-14'))).toBe('2027-03-14');
  expect([addDays('2027-12-31', 1), addDays('2028-03-01', -1)]).toEqual(['2028-01-01', '2028-02-29']);
  expect(weekdayOf('2027-03-14')).toBe(0);
});
