import { dateOf } from '../dates.ts';

/**
 * The last player in a match has won, however short the match was. With a second account that always leaves, a player
 * could earn points every few seconds. The same player can therefore lose like this against the same opponent only a
 * few times a day. This is enough for friends with a bad connection.
 */
const mostADay = 5;

let day = '';
const counts = new Map<string, number>();

/** Counts a match in which all players but one have left. Returns whether the last player earns points for it. */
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
