import type { Skin } from '@contract/skins.ts';
import { feeler, wings, type Wings } from './rig.ts';
import { crescent, ellipse, INK, type Shape } from './shape.ts';

/** The clothes of the bee: shapes for the places that the rig provides, and the colours of the limbs. */
export interface Costume {
  sleeve?: string;
  glove?: string;
  boot?: string;
  wings?: Wings;
  feeler?: Shape[];
  /** Held in the left hand. */
  prop?: Shape[];
  /** Drawn behind the whole figure. */
  cape?: Shape[];
  /** Drawn behind the head, and moves with it. */
  crest?: Shape[];
  /** Drawn on the body and on the head, inside their outlines. */
  suit?: Shape[];
  hood?: Shape[];
  skirt?: Shape[];
  /** Replaces the fluff around the neck. */
  collar?: Shape[];
  hat?: Shape[];
  /** True if the hat hides the tuft. */
  covered?: boolean;
  /** Where the feelers begin, if not at their usual place. */
  feelers?: [x: number, y: number];
}

const cloth = (fill: string): Shape => ({ d: 'M-80-140H80V0H-80Z', fill });
const dot = (x: number, y: number, r: number, fill: string, line?: string, width = 3): Shape => ({
  d: ellipse(x, y, r),
  fill,
  line,
  width,
});
const star = (x: number, y: number, r: number, fill: string, line?: string): Shape => {
  const points = Array.from({ length: 10 }, (_, n) => {
    const [far, turn] = [n % 2 ? r * 0.52 : r, (n * Math.PI) / 5];
    return `${(x + far * Math.sin(turn)).toFixed(1)} ${(y - far * Math.cos(turn)).toFixed(1)}`;
  });
  return { d: `M${points.join('L')}Z`, fill, line, width: 3 };
};
/** A hood leaves the face free. */
const hood = (fill: string): Shape[] => [
  crescent(0, 24, 70, 59, fill),
  { d: ellipse(0, 24, 70, 59), line: INK, width: 3.5 },
];
const CAPE =
  'M-30-118C-70-106-94-64-102-24C-88-32-74-14-58-24C-40-10-20-24 0-14C20-24 40-10 58-24C74-14 88-32 102-24C94-64 70-106 30-118Z';
const COLLAR = 'M-44-134C-56-112-46-100-32-97C-12-90 12-90 32-97C46-100 56-112 44-134Z';

const flying: Costume = {
  sleeve: '#2fb9b4',
  glove: '#fff3d6',
  boot: '#fff3d6',
  cape: [
    { d: CAPE, fill: '#ff9438', line: INK, inside: [{ d: 'M-104-50Q0-30 104-50V0H-104Z', fill: '#ec7322' }] },
  ],
  suit: [
    cloth('#2fb9b4'),
    { d: 'M-60-42Q0-22 60-42V0H-60Z', fill: '#fff3d6' },
    dot(0, -62, 16, '#fff8e0', INK),
    { d: 'M0-72L9-67V-57L0-52L-9-57V-67Z', fill: '#ffc21f' },
  ],
  collar: [{ d: COLLAR, fill: '#ff9438', line: INK }, dot(0, -96, 7, '#ffd53a', INK)],
  hood: [{ d: 'M-90-30Q0-56 90-30V-16Q0-42-90-16Z', fill: '#8a4b24', line: INK, width: 3 }],
  hat: [
    {
      d: 'M4-42C4-58 44-58 46-38C46-22 10-22 4-34Z',
      fill: '#8fe3f2',
      line: INK,
      width: 5,
      pair: true,
      inside: [{ d: 'M10-60L24-60L14-20L0-20Z', fill: '#ffffffb0' }],
    },
    { d: 'M-5-40H5', line: INK, width: 6 },
  ],
};

const captain: Costume = {
  prop: [
    { d: 'M-6-6H6V14H-6Z', fill: '#8a4b24', line: INK },
    { d: 'M-8-24H8V-6H-8Z', fill: '#ffc933', line: INK },
    { d: 'M-11-46H11V-24H-11Z', fill: '#8a4b24', line: INK },
    { d: ellipse(0, -46, 13, 6), fill: '#bfeefa', line: INK },
  ],
  sleeve: '#2f4f9e',
  glove: '#fffaf0',
  boot: '#24345f',
  suit: [
    cloth('#2f4f9e'),
    { d: 'M-24-130L0-74L24-130Z', fill: '#fffaf0', line: '#ffc933', width: 3 },
    { d: 'M0-76V0', line: '#233c7c', width: 3 },
    ...[-60, -40].map((y): Shape => ({ d: ellipse(17, y, 4.5), fill: '#ffc933', pair: true })),
  ],
  collar: [
    { d: COLLAR, fill: '#fffaf0', line: INK },
    { d: 'M0-98C10-110 22-108 22-98C22-88 10-88 0-96Z', fill: '#f4574a', line: INK, pair: true, width: 3 },
    dot(0, -97, 5, '#f4574a', INK),
  ],
  covered: true,
  feelers: [50, -62],
  hat: [
    {
      d: 'M-56-44C-82-72-50-94 0-94C50-94 82-72 56-44Q0-64-56-44Z',
      fill: '#fffaf0',
      line: INK,
      inside: [{ d: 'M20-96C50-90 60-70 50-40H80V-96Z', fill: '#e3dccb' }],
    },
    { d: 'M-57-48Q0-68 57-48L59-32Q0-54-59-32Z', fill: '#2f4f9e', line: INK },
    {
      d: 'M-52-35Q0-56 52-35Q40-16 0-17Q-40-16-52-35Z',
      fill: '#24345f',
      line: INK,
      inside: [{ d: 'M-40-35Q-10-46 16-44', line: '#ffffff60', width: 5 }],
    },
    dot(0, -60, 11, '#ffc933', INK),
    star(0, -60, 7, '#fffaf0'),
  ],
};

const gleam = (d: string): Shape => ({ d, line: '#ffffffb8', width: 7 });

const tin: Costume = {
  sleeve: '#9cc4dc',
  glove: '#f08c46',
  boot: '#6d93ad',
  wings: wings('#e6eef2', '#cddbe3', '#6d8796', [{ d: 'M22 0L84-16M30 6L78 6', line: '#8fa7b5', width: 3 }]),
  feeler: feeler('#ff5b4d', '#ffd0c8'),
  prop: [
    {
      d: 'M-5 16V-16C-18-22-18-40-8-46V-31H8V-46C18-40 18-22 5-16V16Q0 21-5 16Z',
      fill: '#dfe9ee',
      line: INK,
    },
  ],
  suit: [
    cloth('#aed3e8'),
    gleam('M-40-82C-46-66-45-48-36-34'),
    {
      d: 'M-30-84H30Q34-84 34-80V-50Q34-46 30-46H-30Q-34-46-34-50V-80Q-34-84-30-84Z',
      fill: '#5d7688',
      line: INK,
      width: 3,
    },
    dot(-18, -65, 10, '#fffaf0', INK),
    { d: 'M-18-65L-13-71', line: '#f4574a', width: 3 },
    ...(['#f4574a', '#ffd53a', '#63c768'] as const).map((c, n) => dot(4 + n * 11, -72, 4, c)),
    { d: 'M2-58H28', line: '#aed3e8', width: 4 },
  ],
  collar: [
    { d: COLLAR, fill: '#f08c46', line: INK },
    ...[-24, 0, 24].map((x) => dot(x, -101 + Math.abs(x) / -8, 3, '#a85a24')),
  ],
  crest: [
    { d: 'M74-16H92Q98-16 98-10V18Q98 24 92 24H74Z', fill: '#f08c46', line: INK, pair: true },
    // The key to wind up the toy.
    { d: 'M-4-58H4V-82H-4Z', fill: '#ffc933', line: INK },
    { d: 'M0-86C6-102 28-100 26-86C28-72 6-70 0-86Z', fill: '#ffc933', line: INK, pair: true },
    { d: ellipse(15, -86, 4), fill: '#fff4c4', line: INK, width: 3, pair: true },
  ],
  covered: true,
  hood: [
    ...hood('#aed3e8'),
    gleam('M-70-14C-66-32-54-46-40-53'),
    { d: 'M-9-70H9V-36H-9Z', fill: '#f08c46', line: INK, width: 3 },
    { d: ellipse(44, -38, 3.5), fill: '#7f98aa', pair: true },
    { d: ellipse(67, -14, 3.5), fill: '#7f98aa', pair: true },
  ],
};

const bat: Costume = {
  sleeve: '#9a78e8',
  boot: '#6c49bd',
  cape: [
    {
      d: 'M-30-118C-84-124-118-96-128-50C-112-62-98-54-94-38C-80-52-66-42-60-26C-40-40-20-34 0-20C20-34 40-40 60-26C66-42 80-52 94-38C98-54 112-62 128-50C118-96 84-124 30-118Z',
      fill: '#6c49bd',
      line: INK,
    },
  ],
  suit: [
    cloth('#9a78e8'),
    { d: ellipse(0, -52, 34, 38), fill: '#d9c8ff' },
    { d: 'M6-72A18 18 0 1 0 14-44A15 15 0 0 1 6-72Z', fill: '#ffd53a', line: '#e09a1a', width: 2.5 },
  ],
  collar: [
    {
      d: 'M-46-134C-60-112-54-104-48-102C-48-92-36-92-32-96C-28-86-14-86-10-92C-4-86 4-86 10-92C14-86 28-86 32-96C36-92 48-92 48-102C54-104 60-112 46-134Z',
      fill: '#f0e8ff',
      line: INK,
    },
  ],
  covered: true,
  feelers: [4, -62],
  crest: [
    {
      d: 'M36-46C38-74 52-92 76-98C92-76 94-46 78-14Z',
      fill: '#9a78e8',
      line: INK,
      pair: true,
      inside: [{ d: 'M52-42C54-64 62-78 74-82C84-64 84-44 76-22Z', fill: '#ffb3cf' }],
    },
  ],
  hood: hood('#9a78e8'),
};

const dinosaur: Costume = {
  sleeve: '#63c359',
  boot: '#47a045',
  cape: [
    { d: 'M84-58L98-66L98-48L114-46L104-34Z', fill: '#ff9a3d', line: INK },
    { d: 'M30-60C70-64 92-50 118-28C92-10 60-10 30-18Z', fill: '#63c359', line: INK },
  ],
  suit: [
    cloth('#63c359'),
    {
      d: ellipse(0, -48, 35, 42),
      fill: '#dff5a6',
      inside: [-66, -50, -34].map((y) => ({ d: `M-40 ${y}Q0 ${y + 10} 40 ${y}`, line: '#b5dd74', width: 3 })),
    },
  ],
  collar: [{ d: COLLAR, fill: '#7fd673', line: INK }],
  covered: true,
  feelers: [34, -54],
  crest: [
    { d: 'M-16-56L0-92L16-56Z', fill: '#ff9a3d', line: INK },
    { d: 'M60-50L86-62L78-26Z', fill: '#ff9a3d', line: INK, pair: true },
  ],
  hood: [
    ...hood('#63c359'),
    {
      d: 'M-44-26L-36-12L-27-32L-18-18L-9-35L0-20L9-35L18-18L27-32L36-12L44-26Q0-46-44-26Z',
      fill: '#fff',
      line: INK,
      width: 3,
    },
    { d: ellipse(9, -50, 3), fill: '#3d8a3c', pair: true },
  ],
};

const flower = (x: number, y: number, fill: string): Shape[] => [
  ...[0, 1, 2, 3, 4].map((n) => {
    const turn = (n * 2 * Math.PI) / 5;
    return dot(x + 8 * Math.sin(turn), y - 8 * Math.cos(turn), 6.5, fill, INK, 5);
  }),
  ...[0, 1, 2, 3, 4].map((n) => {
    const turn = (n * 2 * Math.PI) / 5;
    return dot(x + 8 * Math.sin(turn), y - 8 * Math.cos(turn), 6.5, fill);
  }),
  dot(x, y, 5, '#ffd53a'),
];

const blossom: Costume = {
  wings: wings('#ffc2e4f0', '#d9b5fff0', '#b25fc9', [
    { d: ellipse(66, -14, 11, 9), fill: '#fff' },
    { d: ellipse(66, -14, 6, 5), fill: '#ff7fb8' },
    { d: ellipse(42, 3, 6), fill: '#fff' },
  ]),
  prop: [
    { d: 'M0 18Q-3-10 0-34', line: INK, width: 8 },
    { d: 'M0 18Q-3-10 0-34', line: '#63c359', width: 3.5 },
    ...flower(0, -42, '#ff8fc0'),
  ],
  sleeve: '#e866a8',
  glove: '#ffd53a',
  boot: '#c66fe0',
  suit: [cloth('#e866a8')],
  skirt: [
    {
      d: 'M-50-66C-72-46-80-36-78-28C-70-14-54-20-50-26C-44-10-22-12-18-22C-10-8 10-8 18-22C22-12 44-10 50-26C54-20 70-14 78-28C80-36 72-46 50-66Q0-50-50-66Z',
      fill: '#c66fe0',
      line: INK,
      inside: [{ d: 'M-50-26L-34-62M-18-22L-12-58M50-26L34-62M18-22L12-58', line: '#a24fc0', width: 3 }],
    },
    { d: 'M-55-72Q0-54 55-72L56-61Q0-43-56-61Z', fill: '#ffd53a', line: INK, width: 3 },
  ],
  collar: [
    { d: COLLAR, fill: '#e866a8', line: INK },
    { d: 'M0-96C16-114 36-112 36-96C36-80 16-80 0-94Z', fill: '#ff9ccb', line: INK, pair: true },
    dot(0, -96, 7, '#8fe3f2', INK),
  ],
  covered: true,
  hood: [
    {
      d: 'M0-8C10-22 32-26 46-21C54-18 60-21 67-27C68-12 64 4 58 15C50 34 25 36 14 20C8 9 4 6 0 6C-4 6-8 9-14 20C-25 36-50 34-58 15C-64 4-68-12-67-27C-60-21-54-18-46-21C-32-26-10-22 0-8Z',
      fill: '#d9a2f2',
      line: '#9a4fc0',
      width: 3,
    },
  ],
  hat: [
    { d: 'M-62-38Q0-72 62-38', line: '#4f9e45', width: 6 },
    ...flower(-48, -46, '#fff'),
    ...flower(48, -46, '#fff'),
    ...flower(-25, -56, '#ff8fc0'),
    ...flower(25, -56, '#ff8fc0'),
    ...flower(0, -60, '#fff'),
  ],
};

const astronaut: Costume = {
  prop: [
    { d: 'M0-56C-14-66-24-46-46-56V-24C-24-14-14-34 0-24Z', fill: '#ff9a3d', line: INK },
    dot(-23, -40, 7, '#fff3d6'),
    { d: 'M-35-34Q-22-36-11-46', line: '#fff3d6', width: 3.5 },
    { d: 'M0 18V-62', line: INK, width: 9 },
    { d: 'M0 18V-62', line: '#fff', width: 3.5 },
  ],
  sleeve: '#f7fbff',
  glove: '#4a8fe0',
  boot: '#4a8fe0',
  suit: [
    cloth('#f7fbff'),
    { d: 'M-60-44Q0-24 60-44V-34Q0-14-60-34Z', fill: '#4a8fe0' },
    {
      d: 'M-22-80H22Q26-80 26-76V-58Q26-54 22-54H-22Q-26-54-26-58V-76Q-26-80-22-80Z',
      fill: '#cfe0f0',
      line: INK,
      width: 3,
    },
    star(-13, -67, 8, '#ffc21f'),
    dot(4, -67, 4, '#f4574a'),
    dot(16, -67, 4, '#63c768'),
  ],
  collar: [],
  covered: true,
  feelers: [42, -80],
  crest: [{ d: ellipse(0, -3, 97, 82), fill: '#d6f0ff', line: INK }],
  hat: [
    { d: 'M-84-14C-80-44-60-64-36-72', line: '#ffffffe0', width: 8 },
    { d: 'M-86 4V6', line: '#ffffffe0', width: 8 },
    { d: 'M-42 66Q0 94 42 66', line: INK, width: 20 },
    { d: 'M-42 66Q0 94 42 66', line: '#4a8fe0', width: 12 },
    { d: 'M-40 64Q0 91 40 64', line: '#a9d2ff', width: 4 },
  ],
};

const singer: Costume = {
  prop: [
    { d: 'M-5-20H5L4 16H-4Z', fill: '#5a3fae', line: INK },
    {
      d: ellipse(0, -31, 12, 13),
      fill: '#e9eef5',
      line: INK,
      inside: [{ d: 'M-14-36H14M-14-27H14M-5-46V-16M5-46V-16', line: '#a9b4c6', width: 2 }],
    },
    { d: 'M-12-20H12', line: INK, width: 9 },
    { d: 'M-11-20H11', line: '#ffd53a', width: 4 },
  ],
  sleeve: '#ff5f9e',
  glove: '#ffd53a',
  boot: '#fff',
  suit: [
    cloth('#ff5f9e'),
    { d: 'M-18-130C-22-90-26-50-30 0H30C26-50 22-90 18-130Z', fill: '#fff', line: INK, width: 3 },
    star(0, -60, 17, '#ffc21f', '#e08a1a'),
  ],
  collar: [
    { d: 'M0-96L-13-84L-36-93L-44-134H0Z', fill: '#ff8fbd', line: INK },
    { d: 'M0-96L13-84L36-93L44-134H0Z', fill: '#ff8fbd', line: INK },
  ],
  covered: true,
  hat: [
    { d: 'M-81 0C-86-92 86-92 81 0', line: INK, width: 17 },
    { d: 'M-81 0C-86-92 86-92 81 0', line: '#ff5f9e', width: 9 },
    { d: 'M72-22C92-30 102-14 102 4C102 22 92 36 72 28Z', fill: '#5a3fae', line: INK, pair: true },
    star(88, 3, 9, '#ffd53a'),
    star(-88, 3, 9, '#ffd53a'),
  ],
};

const wizard: Costume = {
  prop: [
    { d: 'M0 18V-38', line: INK, width: 10 },
    { d: 'M0 18V-38', line: '#b9793f', width: 4 },
    star(0, -46, 16, '#ffdf4d', INK),
  ],
  sleeve: '#4a4fc4',
  glove: '#ffd53a',
  boot: '#33379a',
  cape: [{ d: CAPE, fill: '#33379a', line: INK }],
  suit: [
    cloth('#4a4fc4'),
    star(-24, -66, 8, '#ffd53a'),
    star(22, -74, 6, '#fff'),
    star(14, -42, 9, '#ffd53a'),
    star(-16, -36, 6, '#fff'),
  ],
  collar: [{ d: COLLAR, fill: '#7d82f0', line: INK }, star(0, -97, 12, '#ffd53a', INK)],
  covered: true,
  feelers: [58, -42],
  hat: [
    {
      d: 'M-46-44C-38-74-16-98 32-102C25-90 40-74 46-44Q0-60-46-44Z',
      fill: '#4a4fc4',
      line: INK,
      inside: [
        { d: 'M14-110C20-84 26-70 24-40H60V-110Z', fill: '#33379a' },
        star(-10, -74, 9, '#ffd53a'),
        star(12, -86, 5, '#fff'),
      ],
    },
    { d: 'M-94-26C-70-64 70-64 94-26C60-38-60-38-94-26Z', fill: '#4a4fc4', line: INK },
    { d: 'M-46-52Q0-68 46-52L48-43Q0-58-48-43Z', fill: '#ffc933', line: INK, width: 3 },
  ],
};

const comet: Costume = {
  wings: wings('#fff3b8f0', '#ffe68af0', '#e0a52a'),
  sleeve: '#4cc7d8',
  boot: '#2f9fb4',
  suit: [
    cloth('#4cc7d8'),
    { d: ellipse(0, -50, 34, 40), fill: '#d9f8fb' },
    star(0, -54, 18, '#ffc21f', '#e08a1a'),
  ],
  collar: [
    {
      d: COLLAR,
      fill: '#f4574a',
      line: INK,
      inside: [{ d: 'M-60-112Q0-94 60-112', line: '#ffd53a', width: 6 }],
    },
    {
      d: 'M14-99L20-70H38L34-101Z',
      fill: '#f4574a',
      line: INK,
      inside: [{ d: 'M10-80H44', line: '#ffd53a', width: 6 }],
    },
  ],
  covered: true,
  feelers: [40, -52],
  crest: [
    { d: 'M0-98L30-48L97-36L54 14H-54L-97-36L-30-48Z', fill: '#4cc7d8', line: INK, width: 22 },
    { d: 'M0-98L30-48L97-36L54 14H-54L-97-36L-30-48Z', fill: '#4cc7d8', line: '#4cc7d8', width: 14 },
  ],
  hood: hood('#4cc7d8'),
};

/** The costume for each skin that a user's record can name. */
export const costumes: Record<Skin, Costume> = {
  chaoren: flying,
  meidui: captain,
  gtx: tin,
  ll4: bat,
  ll5: dinosaur,
  ll6: blossom,
  ll7: astronaut,
  ll8: flying,
  xxx1: singer,
  xxx2: wizard,
  xxx3: comet,
};
