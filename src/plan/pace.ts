import { timeInChina } from '@/core/util/index.ts';

const secondsForWord = 45;
const two = (value: number) => String(value).padStart(2, '0');

/** How long a plan takes, from its number of words and the number of words a day. */
export function paceOf(allWords: number, words: number, now = timeInChina()) {
  const days = Math.ceil(allWords / words);
  const end = new Date(now.getTime() + days * 24 * 3600_000);
  return {
    words,
    days,
    /** For an average day, because the last one may be short. */
    minutes: Math.ceil((allWords / days) * (secondsForWord / 60)),
    end: `${end.getFullYear()}年${two(end.getMonth() + 1)}月${two(end.getDate())}日`,
  };
}
