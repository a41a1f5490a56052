/** The differences between the title bars of our pages. */
interface Bar {
  ground: 'yellow' | 'dark' | 'clear';
  /** White title and arrow, for dark pages. */
  white?: true;
  /** Has the button for the sound settings. */
  settings?: true;
  /** A higher bar with two title lines and a back button with text. */
  tall?: true;
  /** Transparent over a picture at the top of the page. It gets its colour while the page scrolls. */
  fading?: true;
}

export const bars = {
  /** Plans, word libraries, account, and all pages without special needs. */
  plain: { ground: 'yellow' },
  /** Room games, their lobbies and rankings. */
  game: { ground: 'yellow', settings: true },
  /** Finals that a referee leads. */
  referee: { ground: 'dark', white: true, settings: true },
  /** Competitions and training on light pages. */
  contest: { ground: 'clear' },
  /** Competitions and training on dark pages. */
  contestDark: { ground: 'clear', white: true },
  /** Course packages and their levels. */
  course: { ground: 'yellow', tall: true },
  /** Lists of competition events below a large picture. */
  events: { ground: 'clear', white: true, fading: true },
} satisfies Record<string, Bar>;

export type BarKind = keyof typeof bars;
export const barOf = (kind: BarKind): Bar => bars[kind];
