import type { Match } from '../match.ts';

/** All that the server has to know of one game. */
export interface Game {
  /** The rules page: what the game is about, and a text for each of its pictures `rules/<alias>-1.svg` and so on. */
  remark: string;
  steps: string[];
  /** Plays one match, from after the start countdown to the last frame. */
  play: (match: Match) => Promise<void>;
}
