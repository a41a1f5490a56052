import { dateOf } from '../dates.ts';
import { Refusal } from '../http/handlers.ts';

/** A take of the app has 20 kB, and a photo of a phone some MB. Nobody needs more on one day. */
const mostADay = 50_000_000;

let day = '';
const uploaded = new Map<number, number>();

/** Counts what a user uploads, and refuses what is too much for one day. */
export function takeRoom(owner: number, bytes: number) {
  const today = dateOf(Date.now());
  if (day !== today) uploaded.clear();
  day = today;
  const sum = (uploaded.get(owner) ?? 0) + bytes;
  if (sum > mostADay) throw new Refusal('今天上传得太多了，请明天再试');
  uploaded.set(owner, sum);
}
