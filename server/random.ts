export const oneOf = <Item>(items: readonly Item[]) => items[Math.floor(Math.random() * items.length)]!;

export function shuffled<Item>(items: readonly Item[]) {
  const left = [...items];
  return items.map(() => left.splice(Math.floor(Math.random() * left.length), 1)[0]!);
}
