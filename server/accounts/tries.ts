import { Refusal } from '../http/handlers.ts';

const minute = 60_000;

/** Gives each key a few tries; after that it has to rest. */
export function limitTries(most: number, restMinutes: number) {
  const spent = new Map<string, { count: number; until: number }>();
  return {
    /** Takes one try before it is known how it ends, so that many at once gain nothing. */
    take(key: string) {
      const now = Date.now();
      for (const [old, { until }] of spent) if (until <= now) spent.delete(old);
      const count = (spent.get(key)?.count ?? 0) + 1;
      if (count > most) throw new Refusal(`尝试次数过多，请${restMinutes}分钟后再试`);
      spent.set(key, { count, until: now + restMinutes * minute });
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
 * Takes a try to enter an account; call the answer when it was right. Who guesses cannot lock out the owner, who asks
 * from another address, and cannot go through one account after the other. A whole class shares one address, though,
 * and some always mistype.
 */
export function tryToEnter(phone: string, way: string, sender: string) {
  const [place, account] = [`${way} ${phone} ${sender}`, `${way} ${phone}`];
  fromOnePlace.take(place);
  bySender.take(sender);
  atOneAccount.take(account);
  return () => {
    fromOnePlace.forget(place);
    bySender.giveBack(sender);
    atOneAccount.giveBack(account);
  };
}
