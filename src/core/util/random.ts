/** Takes one element out of the list. */
export const getRandomFromArray = <Item>(list: Item[] | undefined): Item | undefined =>
  Array.isArray(list) ? list.splice(Math.floor(Math.random() * list.length), 1)[0] : undefined;
