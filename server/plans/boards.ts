import type { LadderPeriod, LadderQuery } from '../../contract/records/plan.ts';
import { addDays, dateOf, daysBetween, partsOf, weekdayOf } from '../dates.ts';
import { Refusal } from '../http/handlers.ts';
import type { AsText } from '../http/query.ts';

/** The period of a ladder: a season, a month or a week. */
export interface Period {
  from: string;
  /** The last day. */
  to: string;
}

export const isWithin = ({ from, to }: Period, date: string) => date >= from && date <= to;

export function* datesIn({ from, to }: Period) {
  for (let date = from; date <= to; date = addDays(date, 1)) yield date;
}

const today = () => dateOf(Date.now());

/** A season is half a school year and begins in September or March. */
function seasonOf(date: string): Period {
  const [year, month] = partsOf(date);
  if (month >= 9) return { from: `${year}-09-01`, to: addDays(`${year + 1}-03-01`, -1) };
  if (month < 3) return { from: `${year - 1}-09-01`, to: addDays(`${year}-03-01`, -1) };
  return { from: `${year}-03-01`, to: `${year}-08-31` };
}

function monthOf(date: string): Period {
  const [year, month] = partsOf(date);
  return { from: `${date.slice(0, 7)}-01`, to: dateOf(Date.UTC(year, month, 0)) };
}

/** The week of a date, from Monday to Sunday. */
function weekOf(date: string): Period {
  const from = addDays(date, -((weekdayOf(date) + 6) % 7));
  return { from, to: addDays(from, 6) };
}

export const periodsWith = (date: string) => [seasonOf(date), monthOf(date), weekOf(date)];

type Board = Omit<LadderPeriod, 'isOnLadders' | 'isEnd'> & Period;

/**
 * The months of the season that have begun, and the one before them: its results are complete only on the first day of
 * the season.
 */
function months(): Board[] {
  const { from } = monthOf(addDays(seasonOf(today()).from, -1));
  const begun = [...datesIn({ from, to: today() })].filter((date) => date.endsWith('-01'));
  return begun.map((date) => {
    const [year, month] = partsOf(date);
    return { id: date.slice(0, 7), year, month, ...monthOf(date) };
  });
}

const shortDate = (date: string) => partsOf(date).slice(1).join('.');

/** The weeks of the season that have begun, and the one before them. A week belongs to the year of its Thursday. */
function weeks(): Board[] {
  const isMonday = (date: string) => weekdayOf(date) === 1;
  const { from: first } = weekOf(seasonOf(today()).from);
  const begun = [...datesIn({ from: addDays(first, -7), to: today() })].filter(isMonday);
  return begun.map((date) => {
    const { from, to } = weekOf(date);
    const thursday = addDays(from, 3);
    const [year] = partsOf(thursday);
    const dayOfYear = daysBetween(`${year}-01-01`, thursday);
    const timeTag = `${shortDate(from)}-${shortDate(to)}`;
    return { id: from, year, week: 1 + Math.floor(dayOfYear / 7), timeTag, from, to };
  });
}

/** The boards of a kind, the latest first. */
export const boardsOf = (kind: string) => (kind === '1' ? months() : weeks()).toReversed();

export function periodFor({ laddersType, zinPlanLaddersManageId: id }: AsText<LadderQuery>): Period {
  if (laddersType === '2') return seasonOf(today());
  const boards = boardsOf(laddersType);
  const board = id ? boards.find((one) => one.id === id) : boards[0];
  if (!board) throw new Refusal('没有找到这一期榜单');
  return board;
}
