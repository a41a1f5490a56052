import { existsSync } from 'node:fs';
import { icons } from '@iconify-json/fluent-emoji-flat';
import { expect, test } from 'vitest';
import { playable } from '../rooms/games/index.ts';

test('every step of the rules has a picture, and all its icons exist', () => {
  for (const [alias, { steps, pictures }] of Object.entries(playable)) {
    const file = new URL(`../cdn/tavr/app/rules/${alias}-${steps.length}.svg`, import.meta.url);
    expect(pictures?.length ?? (existsSync(file) && steps.length), alias).toBe(steps.length);
    const signs = (pictures ?? []).flat().flatMap((row) => row.split(' '));
    expect(signs.filter((sign) => !/^\*?.$/u.test(sign) && !(sign in icons.icons))).toEqual([]);
  }
});
