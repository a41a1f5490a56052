/** What tells the bars at the top of our pages apart. */
interface Bar {
  ground: 'yellow' | 'dark' | 'clear';
  /** White title and arrow, for dark pages. */
  white?: true;
  /** Carries the button for the sound settings. */
  settings?: true;
  /** A high row with two lines of title and a worded back button. */
  tall?: true;
  /** Lies over the top of the page, which starts with a picture, and fills with colour as the page scrolls. */
  fading?: true;
}

export const bars = {
  /** Plans, word libraries, account, and every page without wishes of its own. */
  plain: { ground: 'yellow' },
  /** Room games, their lobbies and rankings. */
  game: { ground: 'yellow', settings: true },
  /** Finals that a referee leads. */
  referee: { ground: 'dark', white: true, settings: true },
  /** Competitions and training on light pages … */
  contest: { ground: 'clear' },
  /** … and on dark ones. */
  contestDark: { ground: 'clear', white: true },
  /** Course packages and their levels. */
  course: { ground: 'yellow', tall: true },
  /** Lists of competition events below a large picture. */
  events: { ground: 'clear', white: true, fading: true },
} satisfies Record<string, Bar>;

export type BarKind = keyof typeof bars;
export const barOf = (kind: BarKind): Bar => bars[kind];
