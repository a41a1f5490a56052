/**
 * The next step that makes the browser's history match the wanted pages: a number of steps back, "replace" or
 * "push" of an entry, or undefined if it matches. `there` has the pages of the entries up to the current one.
 * Entries cannot be removed. The first one that differs is replaced, and the next push drops those above.
 */
export function nextStep(there: number[], wanted: number[]): number | 'replace' | 'push' | undefined {
  const change = there.findIndex((page, place) => page !== wanted[place]);
  const same = change < 0 ? there.length : change;
  const kept = Math.min(same + 1, wanted.length);
  if (there.length > kept) return there.length - kept;
  if (same === wanted.length) return undefined;
  return there.length > same ? 'replace' : 'push';
}
