import type { PlanDay } from '@contract/records/plan.ts';

export interface MonthCell {
  year: number;
  /** Counted from 1. */
  month: number;
  day: number;
  /** False for days of the neighbouring months, which fill the first and the last week. */
  isOwn: boolean;
  /** The plan's data for this day. Missing if the plan does not have this day. */
  planDay?: PlanDay;
}

/** The weeks of a month, from Sunday to Saturday. */
export function weeksOf(year: number, month: number, planDays: readonly PlanDay[] = []): MonthCell[][] {
  const before = new Date(year, month - 1, 1).getDay();
  const length = new Date(year, month, 0).getDate();
  return Array.from({ length: Math.ceil((before + length) / 7) }, (_, week) =>
    Array.from({ length: 7 }, (__, weekday) => {
      const date = new Date(year, month - 1, 1 - before + 7 * week + weekday);
      const cell = { year: date.getFullYear(), month: date.getMonth() + 1, day: date.getDate() };
      const isSame = (one: PlanDay) =>
        one.day === cell.day && one.month === cell.month && one.year === cell.year;
      return { ...cell, isOwn: cell.month === month, planDay: planDays.find(isSame) };
    }),
  );
}
