/** Days are texts like "2027-01-31", by the clock of the server. */

const two = (value: number) => String(value).padStart(2, '0');

export function dateOf(time: number | Date) {
  const day = new Date(time);
  return `${day.getFullYear()}-${two(day.getMonth() + 1)}-${two(day.getDate())}`;
}

export const partsOf = (date: string) =>
  date.split('-').map(Number) as [year: number, month: number, day: number];

/** Noon is the same day in every year, whenever clocks are changed. */
export function noonOf(date: string) {
  const [year, month, day] = partsOf(date);
  return new Date(year, month - 1, day, 12).getTime();
}

export function addDays(date: string, count: number) {
  const [year, month, day] = partsOf(date);
  return dateOf(new Date(year, month - 1, day + count, 12).getTime());
}

/** "2027-01-31 19:30" */
export function momentOf(time: number) {
  const moment = new Date(time);
  return `${dateOf(time)} ${two(moment.getHours())}:${two(moment.getMinutes())}`;
}
