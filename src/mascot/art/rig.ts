/*
 * Holds the parts of the bee as plain data, and computes the head, whose outline changes with the
 * cheeks. Nothing here touches a canvas: `paint` in shape.ts draws such lists in order, each shape
 * as fill, then `inside`, then line. So a later entry covers an earlier one. The keys of `eyes`
 * and `mouths` are also the names that a pose may use.
 */
import { ellipse, INK, type Shape } from './shape.ts';

/**
 * The parts of the bee, each in the coordinates of its joint. y points down, lengths are in cell units, and the ground
 * of the whole figure is y = 0.
 */

export const BEE = {
  base: '#ffd53a',
  light: '#ffec94',
  shade: '#7a3a0040',
  dark: '#6f3d1b',
  sheen: '#a2653a',
};

/**
 * The head with its cheeks puffed out, from 0 to 1. The cheeks move in a few steps only, because every path is cached.
 */
export function headWith(cheeks: number) {
  // Between 0 and 1 this leaves nine values, so the path cache, which drops nothing, gains at most
  // nine outlines and nine cheeks. For example, 0.3 becomes 0.25, which gives top -0.5, side 89.5
  // and chin 55.5.
  const puff = Math.round(cheeks * 8) / 8;
  const [top, side, chin] = [2 - 10 * puff, 82 + 30 * puff, 50 + 22 * puff];
  return {
    outline: `M0-66C46-66 80-40 81 ${top}C${side} 44 ${chin} 63 0 63C${-chin} 63 ${-side} 44-81 ${top}C-80-40-46-66 0-66Z`,
    cheek: ellipse(57 + 11 * puff, 28, 12 + 6 * puff, 8 + 6 * puff),
  };
}
export const BODY = 'M0-128C36-128 56-94 56-62C56-30 32-15 0-15C-32-15-56-30-56-62C-56-94-36-128 0-128Z';

export const gloss: Shape[] = [
  {
    d: 'M-62-22C-56-44-36-56-14-57C-8-57-8-50-14-49C-32-46-44-38-52-20C-55-14-64-16-62-22Z',
    fill: BEE.light,
  },
];

export const stripes: Shape[] = [
  { d: 'M-60-84Q0-64 60-84V-67Q0-47-60-67Z', fill: BEE.dark },
  { d: 'M-60-50Q0-30 60-50V-33Q0-13-60-33Z', fill: BEE.dark },
];

export const tuft: Shape[] = [
  {
    d: 'M-16-56C-20-74-10-84 4-86C0-81 0-78 2-76C8-81 16-80 20-75C14-74 13-68 16-56Z',
    fill: BEE.base,
    line: INK,
  },
];

export const fluff: Shape[] = [
  {
    d: 'M-40-134C-50-114-46-106-38-105C-40-96-30-93-24-97C-21-88-11-88-8-93C-4-87 4-87 8-93C11-88 21-88 24-97C30-93 40-96 38-105C46-106 50-114 40-134Z',
    fill: '#fff6dc',
    line: INK,
    inside: [{ d: 'M-64-116Q0-98 64-116V-140H-64Z', fill: '#f1d9a4' }],
  },
];

export const foot = (fill = BEE.dark): Shape[] => [
  {
    d: 'M-15-14C-14-26 14-28 20-12C24-1 18 3 1 3C-16 3-20-3-15-14Z',
    fill,
    line: INK,
    inside: [{ d: ellipse(4, -12, 9, 3), fill: '#ffffff40' }],
  },
];

/**
 * The knob comes second to hide the end of the stalk. A caller that changes the knob's colour
 * should pass a matching sheen, because the default one is opaque.
 */
export const feeler = (knob = BEE.dark, sheen = BEE.sheen): Shape[] => [
  { d: 'M0 4C2-12 8-20 20-24', line: INK, width: 5 },
  { d: ellipse(24, -25, 8.5), fill: knob, line: INK, inside: [{ d: ellipse(21, -28, 3), fill: sheen }] },
];

export interface Wings {
  upper: Shape[];
  lower: Shape[];
}

/**
 * Both wings begin at 0 0, the point they turn around. The pattern comes after the highlight and
 * so lies over it, and the clip cuts it off at the wing's edge.
 */
export const wings = (upper: string, lower: string, line: string, pattern: Shape[] = []): Wings => ({
  upper: [
    {
      d: 'M0 0C14-34 62-52 86-32C104-16 88 12 52 15C26 17 8 12 0 0Z',
      fill: upper,
      line,
      width: 3,
      inside: [{ d: 'M10-2C30-30 66-40 82-26C70-30 40-22 10-2Z', fill: '#ffffffd9' }, ...pattern],
    },
  ],
  lower: [{ d: 'M0 0C16-16 50-18 62-2C70 12 52 24 32 20C16 17 6 10 0 0Z', fill: lower, line, width: 3 }],
});

export const ownWings = wings('#dcf3ffe0', '#c9e9fce0', '#83bfe2');
export const ownFeeler = feeler();

export const shadow: Shape[] = [{ d: ellipse(0, 0, 64, 8), fill: '#5a3a1c2e' }];

const EYE = '#3a1c0d';
/**
 * A curve gets half way to its control point, so `shut` sags to y = 9 and `glad` arches up to y =
 * -5.
 */
const shut = (d: string): Shape[] => [{ d, line: EYE, width: 5 }];
const glow: Shape[] = [
  { d: ellipse(0, 20, 16, 13), fill: '#8a4b1e' },
  { d: ellipse(0, 25, 12, 11), fill: '#d98a35' },
];
const shine: Shape[] = [
  { d: ellipse(-4.5, -8, 7, 7.5), fill: '#fff' },
  { d: ellipse(6.5, 6, 3.4), fill: '#fff' },
];

/** The eye on the right of the picture. The other eye is its mirror image, except for the shine. */
export const eyes = {
  open: [{ d: ellipse(0, 0, 17, 21.5), fill: EYE, inside: glow }],
  shut: shut('M-15 4Q0 14 15 4'),
  glad: shut('M-15 6Q0-16 15 6'),
  tight: shut('M12-9L-9 1L12 11'),
} satisfies Record<string, Shape[]>;

export { shine };

const THROAT = '#7c2413';
const TONGUE = '#ff7d6b';
/**
 * The tongue may hang below the mouth, because the clip hides the rest. In `ah` it spans y = 37 to
 * 53, but the mouth ends at 45.
 */
const open = (d: string, tongue: string): Shape[] => [
  { d, fill: THROAT, line: THROAT, width: 3, inside: [{ d: tongue, fill: TONGUE }] },
];

export const mouths = {
  smile: [{ d: 'M-11 26Q0 37 11 26', line: INK }],
  ah: open('M-13 24Q0 28 13 24Q13 45 0 45Q-13 45-13 24Z', ellipse(0, 45, 9, 8)),
  oh: open(ellipse(0, 33, 7, 8.5), ellipse(0, 41, 6, 5)),
  ee: open('M-14 26Q0 30 14 26Q12 36 0 36Q-12 36-14 26Z', ellipse(0, 38, 8, 4)),
  laugh: open('M-19 22Q0 28 19 22Q19 50 0 50Q-19 50-19 22Z', ellipse(0, 50, 13, 11)),
  sob: open('M-17 45C-22 30-12 23 0 23C12 23 22 30 17 45Q8 39 0 42Q-8 39-17 45Z', ellipse(0, 43, 9, 7)),
  pout: [{ d: 'M-12 36Q-6 27 0 32Q6 27 12 36', line: INK }],
} satisfies Record<string, Shape[]>;
