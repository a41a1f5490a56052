import { ellipse, INK, type Shape } from './shape.ts';

/** The small objects that fly around the bee. Each is drawn around its own centre. */
export const bits = {
  sparkle: [{ d: 'M0-13Q2-2 13 0Q2 2 0 13Q-2 2-13 0Q-2-2 0-13Z', fill: '#fff', line: '#ffb01f', width: 3 }],
  star: [
    {
      d: 'M0-13L4-4.5L13-4L6 2.5L8.5 12L0 7L-8.5 12L-6 2.5L-13-4L-4-4.5Z',
      fill: '#ffdf4d',
      line: '#f08c1a',
      width: 3,
    },
  ],
  tear: [
    {
      d: 'M0-11C5-3 8 1 8 5A8 8 0 0 1-8 5C-8 1-5-3 0-11Z',
      fill: '#7fd0ff',
      line: '#3f9fdc',
      width: 2.5,
      inside: [{ d: ellipse(-3, 4, 2, 3.5), fill: '#fff' }],
    },
  ],
  heart: [
    {
      d: 'M0 12C-20-2-15-15-7-15C-3-15 0-12 0-9C0-12 3-15 7-15C15-15 20-2 0 12Z',
      fill: '#ff5d73',
      line: '#c92f50',
      width: 3,
      inside: [{ d: ellipse(-7, -8, 3, 3.5), fill: '#ffc3cb' }],
    },
  ],
  puff: [
    {
      d: 'M-11 6C-18 5-17-5-9-5C-8-13 5-14 7-6C16-8 18 5 10 6C6 11-6 11-11 6Z',
      fill: '#fff',
      line: '#c9a58f',
      width: 2.5,
    },
  ],
  red: [{ d: 'M-5-3L5-4L4 4L-4 3Z', fill: '#ff6b5e' }],
  blue: [{ d: 'M-5-3L5-4L4 4L-4 3Z', fill: '#4db8f0' }],
  green: [{ d: 'M-5-3L5-4L4 4L-4 3Z', fill: '#63c768' }],
} satisfies Record<string, Shape[]>;

export const cup: Shape[] = [
  { d: 'M16-50C36-54 36-26 12-24', line: INK, width: 11, pair: true },
  { d: 'M16-50C36-54 36-26 12-24', line: '#ffc233', width: 4.5, pair: true },
  { d: 'M-5-20H5V-8H-5Z', fill: '#f2a41c', line: INK },
  { d: 'M-15-8H15V2H-15Z', fill: '#8a4b24', line: INK },
  {
    d: 'M-22-58H22C23-34 14-18 0-18C-14-18-23-34-22-58Z',
    fill: '#ffc933',
    line: INK,
    inside: [
      { d: 'M8-60H30V-10H-2C8-24 10-40 8-60Z', fill: '#f2a41c' },
      { d: 'M-16-54H-10C-10-42-8-34-4-28C-14-32-16-44-16-54Z', fill: '#fff3b0' },
    ],
  },
];
