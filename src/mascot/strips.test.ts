/*
 * Checks how a state and a costume become a path: `xxx2` splits into `xxx` and `002`, `ll8`
 * borrows from `chaoren`, and the rest use the common set.
 */
import { expect, test } from 'vitest';
import { stripPath } from './strips.ts';

test.each([
  ['donghua_daiji', 'meidui', 'Calverra/Images/mifeng/meidui_normal_1.png'],
  ['donghua_ku', 'll8', 'Calverra/Images/mifeng/chaoren_cry_1.png'],
  ['donghua_jubei', 'xxx2', 'Calverra/Images/mifeng/xxx_champion_002.png'],
  ['donghua_fanu', 'xxx2', 'qox/biaoqing/fanu.png'],
  ['donghua_shuohua', undefined, 'qox/biaoqing/shuohua.png'],
] as const)('%s in %s is the strip %s', (state, skin, path) => expect(stripPath(state, skin)).toBe(path));
