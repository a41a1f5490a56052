import { dateOf } from './dates.ts';
import { Refusal } from './http/handlers.ts';

/**
 * Limits how much of something each user may take on one day. The returned function takes an amount or refuses with the
 * given text, and returns a function that gives the amount back.
 */
export function limitPerDay(most: number, refusal: string) {
  let day = '';
  let taken = new Map<number, number>();
  return (user: number, amount: number) => {
    const today = dateOf(Date.now());
    if (day !== today) taken = new Map();
    day = today;
    const ofToday = taken;
    const add = (more: number) => ofToday.set(user, (ofToday.get(user) ?? 0) + more);
    if ((taken.get(user) ?? 0) + amount > most) throw new Refusal(refusal);
    add(amount);
    return () => void add(-amount);
  };
}

/** The games, rooms and lessons that a user begins. A child who plays from morning to night begins fewer than 3000. */
export const takeRound = limitPerDay(5000, '今天玩得太多了，休息一下，明天再来吧');
