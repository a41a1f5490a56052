import { Refusal } from '../http/handlers.ts';

const minute = 60_000;

/** Allows each key a number of tries in a time span. */
export function limitTries(most: number, restMinutes: number) {
  const spent = new Map<string, { count: number; until: number }>();

  function entryOf(key: string) {
    const now = Date.now();
    for (const [old, { until }] of spent) {
      if (until > now) break; // all others expire later
      spent.delete(old);
    }
    const entry = spent.get(key);
    return entry && entry.until > now ? entry : { count: 0, until: now + restMinutes * minute };
  }
  const isSpent = (key: string) => entryOf(key).count >= most;
  function check(key: string) {
    if (isSpent(key)) throw new Refusal(`尝试次数过多，请${restMinutes}分钟后再试`);
  }

  return {
    isSpent,
    check,
    /** Counts the attempt before it is checked, so that parallel attempts cannot exceed the limit. */
    take(key: string) {
      check(key);
      // The time span begins with the first attempt. Otherwise, at an address where many people log in all day,
      // a few mistakes would add up.
      const { count, until } = entryOf(key);
      spent.set(key, { count: count + 1, until });
    },
    /** Gives back all attempts of the key, and returns their number. */
    forget(key: string) {
      const { count } = entryOf(key);
      spent.delete(key);
      return count;
    },
    giveBack(key: string, count = 1) {
      const there = spent.get(key);
      // A new time span may have begun since the attempts.
      if (there) there.count = Math.max(0, there.count - count);
    },
  };
}

const fromOnePlace = limitTries(5, 10);
const atOneAccount = limitTries(50, 10);
const bySender = limitTries(100, 10);

/**
 * Counts an attempt to log in to an account. Call the returned function if the secret was right. A guesser can
 * neither lock out an owner at another address nor try many accounts. The limits are high enough for a school
 * whose pupils share one address. Each way to log in has its own limits, so that another way still works when
 * one is blocked.
 */
export function tryToEnter(phone: string, way: 'code' | 'password' | 'face' | 'look', sender: string) {
  const [place, account, address] = [`${way} ${phone} ${sender}`, `${way} ${phone}`, `${way} ${sender}`];
  // All limits are checked before an attempt is counted. Otherwise a blocked pupil who tries again and again
  // would block the whole school.
  fromOnePlace.check(place);
  bySender.check(address);
  atOneAccount.take(account);
  fromOnePlace.take(place);
  bySender.take(address);
  return () => {
    atOneAccount.giveBack(account);
    // This attempt and one earlier mistake no longer count at the address. Otherwise the mistakes of a whole school
    // would add up. A guesser at the same address may have made the other mistakes, so they still count.
    const attempts = fromOnePlace.forget(place);
    bySender.giveBack(address, Math.min(2, attempts));
  };
}
