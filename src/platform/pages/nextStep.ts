/**
 * What the browser's history needs next, so that its entries stand for the pages that are wanted: so many steps back, an
 * entry written over or added, or nothing. `there` are the pages of its entries, up to the one on which it stands.
 * Entries cannot be taken away, only left behind: the first one that differs is written over, which drops those above.
 */
export function nextStep(there: number[], wanted: number[]): number | 'replace' | 'push' | undefined {
  const change = there.findIndex((page, place) => page !== wanted[place]);
  const same = change < 0 ? there.length : change;
  const kept = Math.min(same + 1, wanted.length);
  if (there.length > kept) return there.length - kept;
  if (same === wanted.length) return undefined;
  return there.length > same ? 'replace' : 'push';
}
