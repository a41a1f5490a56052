import { icons } from '@iconify-json/fluent-emoji-flat';
import { expect, test } from 'vitest';
import { playable } from '../rooms/games/index.ts';

test('every step of the rules has a picture, of icons that there are', () => {
  for (const { steps, pictures = steps.map(() => []) } of Object.values(playable)) {
    expect(pictures).toHaveLength(steps.length);
    const signs = pictures.flat().flatMap((row) => row.split(' '));
    expect(signs.filter((sign) => !/^\*?.$/u.test(sign) && !(sign in icons.icons))).toEqual([]);
  }
});
