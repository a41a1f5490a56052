export const oneOf = <Item>(items: readonly Item[]) => items[Math.floor(Math.random() * items.length)]!;

/** All items in random order, or the first few of them. */
export function shuffled<Item>(items: readonly Item[], count = items.length) {
  const mixed = [...items];
  const wanted = Math.min(count, mixed.length);
  for (let at = 0; at < wanted; at++) {
    const other = at + Math.floor(Math.random() * (mixed.length - at));
    [mixed[at], mixed[other]] = [mixed[other]!, mixed[at]!];
  }
  return mixed.slice(0, wanted);
}

/** The pieces of a word in an order that does not spell the word. They must not be all equal. */
export function mixedUp(pieces: readonly string[]) {
  let mixed = shuffled(pieces);
  while (mixed.join('') === pieces.join('')) mixed = shuffled(pieces);
  return mixed;
}

/**
 * Chooses items at random. Items that were never chosen come first, then those that were not chosen for the
 * longest time.
 */
export function dealer<Item>() {
  const dealt = new Set<Item>();
  return <One extends Item>(items: readonly One[], count: number) => {
    const before = [...dealt];
    const chosen = shuffled(items)
      .toSorted((one, other) => before.indexOf(one) - before.indexOf(other))
      .slice(0, count);
    for (const item of chosen) {
      dealt.delete(item);
      dealt.add(item);
    }
    return chosen;
  };
}
