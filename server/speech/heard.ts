/** A word that was heard. */
export interface Heard {
  word: string;
  /** In seconds. */
  length: number;
  /** How badly the sound fits: what a hundredth of a second costs. */
  cost: number;
  /** Seconds of silence before it. */
  pause: number;
}

export const secondsOf = (heard: Heard[]) => heard.reduce((sum, { length }) => sum + length, 0);

/** What a hundredth of a second of these words costs; no words fit nothing. */
export const costOf = (heard: Heard[]) =>
  heard.length === 0
    ? Infinity
    : heard.reduce((sum, { length, cost }) => sum + length * cost, 0) / secondsOf(heard);
