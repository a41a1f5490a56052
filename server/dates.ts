/** Dates are texts such as "2027-01-31". They are always dates in China, whatever the server's time zone is. */

const hour = 3600_000;
const dayLength = 24 * hour;

/** The time in China as ISO text. China has no daylight saving time. */
const inChina = (time: number) => new Date(time + 8 * hour).toISOString();

export const dateOf = (time: number) => inChina(time).slice(0, 10);

export const partsOf = (date: string) =>
  date.split('-').map(Number) as [year: number, month: number, day: number];

export const noonOf = (date: string) => Date.parse(`${date}T12:00+08:00`);

export const addDays = (date: string, count: number) => dateOf(noonOf(date) + count * dayLength);

export const daysBetween = (first: string, last: string) =>
  Math.round((noonOf(last) - noonOf(first)) / dayLength);

/** 0 is Sunday. */
export const weekdayOf = (date: string) => new Date(date).getUTCDay();

/** "2027-01-31 19:30" */
export const momentOf = (time: number) => inChina(time).slice(0, 16).replace('T', ' ');
