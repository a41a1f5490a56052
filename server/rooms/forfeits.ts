import { dateOf } from '../dates.ts';

/**
 * Whoever stays alone has won, however short the match was. With a second account of his own that would bring points
 * every few seconds, so the same player can make somebody win like this only so often a day: friends with a bad line do.
 */
const mostADay = 5;

let day = '';
const counts = new Map<string, number>();

/** Notes that some players have left the last one alone, and tells whether he earns points by it. */
export function earnsByStaying(last: number, haveLeft: number[]) {
  const today = dateOf(Date.now());
  if (day !== today) counts.clear();
  day = today;
  const times = haveLeft.map((other) => {
    const pair = `${last} ${other}`;
    counts.set(pair, (counts.get(pair) ?? 0) + 1);
    return counts.get(pair)!;
  });
  return times.some((count) => count <= mostADay);
}
