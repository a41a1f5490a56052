import { Refusal } from '../http/handlers.ts';

const minute = 60_000;

/** Gives each key a few tries; after that the key has to rest. */
export function limitTries(most: number, restMinutes: number) {
  const spent = new Map<string, { count: number; until: number }>();

  function entryOf(key: string) {
    const now = Date.now();
    for (const [old, { until }] of spent) {
      if (until > now) break; // the others began later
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
    /** Takes one try before it is known how it ends, so that many at once gain nothing. */
    take(key: string) {
      check(key);
      // The time begins with the first try: where many people log in all day, a few mistakes would add up otherwise.
      const { count, until } = entryOf(key);
      spent.set(key, { count: count + 1, until });
    },
    forget: (key: string) => void spent.delete(key),
    giveBack(key: string) {
      const there = spent.get(key);
      if (there) there.count--;
    },
  };
}

const fromOnePlace = limitTries(5, 10);
const atOneAccount = limitTries(50, 10);
const bySender = limitTries(100, 10);

/**
 * Takes a try to enter an account. Call the returned function when the secret was right. A guesser can neither lock out
 * an owner who logs in from another address nor go through many accounts. The limits leave room for a whole school that
 * shares one address. Each way of logging in has limits of its own, so that one stays open when another is closed.
 */
export function tryToEnter(phone: string, way: 'code' | 'password' | 'face' | 'look', sender: string) {
  const [place, account, address] = [`${way} ${phone} ${sender}`, `${way} ${phone}`, `${way} ${sender}`];
  // All limits are checked before the first one counts. A pupil who has no tries left and goes on tapping must not lock
  // out the whole school.
  fromOnePlace.check(place);
  bySender.check(address);
  atOneAccount.take(account);
  fromOnePlace.take(place);
  bySender.take(address);
  return () => {
    fromOnePlace.forget(place);
    bySender.giveBack(address);
    atOneAccount.giveBack(account);
  };
}
