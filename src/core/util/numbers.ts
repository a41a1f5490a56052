const numerals = ['', '一', '二', '三', '四', '五', '六', '七', '八', '九'];

const ordinals = (
  ' First Second Third Fourth Fifth Sixth Seventh Eighth Ninth Tenth Eleventh Twelfth Thirteenth Fourteenth ' +
  'Fifteenth Sixteenth Seventeenth Eighteenth Nineteenth'
).split(' ');
const tensOrdinals = ['', '', 'Twentieth', 'Thirtieth', 'Fortieth'];
const tensNumbers = ['', '', 'Twenty', 'Thirty'];

/** The title of a question, in both languages: 第一题 | First Question. */
export function convertNumber(question: unknown) {
  if (!Number.isInteger(question) || Number(question) < 1 || Number(question) > 40) return 'More';
  const number = Number(question);
  const tens = Math.floor(number / 10);
  const ones = number % 10;
  const numeral = `${tens > 1 ? numerals[tens] : ''}${tens > 0 ? '十' : ''}${numerals[ones]}`;
  const ordinal =
    ordinals[number] ??
    (ones === 0 ? tensOrdinals[tens] : `${tensNumbers[tens]}-${ordinals[ones]!.toLowerCase()}`);
  return `第${numeral}题 | ${ordinal} Question`;
}

/** Shortens large counts: 123456 becomes 12.34万. Digits are cut off, not rounded. */
export function changeNumber(count: number | string, digits: number) {
  if (Number(count) === 0) return 0;
  const whole = String(count).split('.')[0]!;
  if (whole.length < 6) return whole;
  const [places, unit] = whole.length > 8 ? [8, '亿'] : [4, '万'];
  const point = whole.length - places;
  return Number(`${whole.slice(0, point)}.${whole.slice(point, point + digits)}`) + unit;
}

/** Hours, minutes and seconds: 00:02:05. */
export function sec_to_time(duration: number | string) {
  const seconds = Math.trunc(Number(duration));
  if (!(seconds > -1)) return '';
  return [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60]
    .map((field) => String(field).padStart(2, '0'))
    .join(':');
}

/** A version as one number that can be compared: 6.1.12 gives 60112. */
export function getVersionNumber(version: string | number | undefined) {
  const [major = 0, minor = 0, patch = 0] = String(version || 0)
    .split('.')
    .map(Number);
  return major * 10000 + minor * 100 + patch;
}

/** Both ends are included. */
export const getRandomInteger = (min: number, max: number) =>
  Math.floor(Math.random() * (max - min + 1)) + min;
