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
  };
}
