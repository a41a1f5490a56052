/** A recognised word. */
export interface Heard {
  word: string;
  /** In seconds. */
  length: number;
  /** How badly the sound fits the word, for each hundredth of a second. Low values are good. */
  cost: number;
  /** Seconds of silence before the word. */
  pause: number;
}

export const secondsOf = (heard: Heard[]) => heard.reduce((sum, { length }) => sum + length, 0);

/** The average cost of these words for each hundredth of a second; Infinity without words. */
export const costOf = (heard: Heard[]) =>
  heard.length === 0
    ? Infinity
    : heard.reduce((sum, { length, cost }) => sum + length * cost, 0) / secondsOf(heard);
