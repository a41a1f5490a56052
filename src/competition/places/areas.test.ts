/*
 * Checks that a search ignores case, finds text anywhere in a name and returns no letter without a
 * match.
 */
import { expect, test } from 'vitest';
import type { AreaInfo } from '@contract/records/places.ts';
import { searchAreas } from './areas.ts';

const area = (name: string, initialLetter: string): AreaInfo => ({
  areaId: name,
  name,
  pid: '0',
  initialLetter,
});
/**
 * 洛阳市 and LiYang share a letter, so a search for 阳 has to keep one area of L and drop the other.
 */
const index = {
  A: [area('安阳市', 'A')],
  L: [area('洛阳市', 'L'), area('LiYang', 'L')],
  Y: [area('阳泉市', 'Y')],
};

test.each([
  ['阳', { A: ['安阳市'], L: ['洛阳市'], Y: ['阳泉市'] }],
  ['liyANG', { L: ['LiYang'] }],
  ['海', {}],
])('a search for %s keeps the areas found under their letters', (text, found) => {
  const names = Object.entries(searchAreas(index, text)).map(([letter, areas]) => [
    letter,
    areas.map(({ name }) => name),
  ]);
  expect(Object.fromEntries(names)).toEqual(found);
});
