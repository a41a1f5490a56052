/** A deep copy of plain data. Unlike `structuredClone` it also copies the reactive records of components. */
export function deepClone<Value>(value: Value): Value {
  if (typeof value !== 'object' || value === null) return value;
  if (value instanceof Date) return new Date(value) as Value;
  if (Array.isArray(value)) return value.map(deepClone) as Value;
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, deepClone(member)])) as Value;
}

/** Removes a random element from the list and returns it. */
export const getRandomFromArray = <Item>(list: Item[] | undefined): Item | undefined =>
  Array.isArray(list) ? list.splice(Math.floor(Math.random() * list.length), 1)[0] : undefined;
