import { shuffled } from '../random.ts';
import type { Grid } from './grids.ts';
import type { PartOfSpeech, Word } from './word.ts';

/** Puzzles for rooms and timed games, with the field names that their pages expect. */

const partsOfSpeech: Record<PartOfSpeech, string> = {
  noun: 'noun 名词',
  verb: 'verb 动词',
  adjective: 'adjective 形容词',
  adverb: 'adverb 副词',
  pronoun: 'pronoun 代词',
  preposition: 'preposition 介词',
  conjunction: 'conjunction 连词',
  number: 'number 数词',
  article: 'article 冠词',
  exclamation: 'exclamation 感叹词',
};

/** The word with all letters hidden, except at the given places. */
const lineWith = (word: string, ...places: number[]) =>
  [...word].map((letter, index) => (places.includes(index) ? letter : '_'));

/** A word with its clues: the first letter, a second letter, and the part of speech. */
export const clueItem = ({ spelling, partOfSpeech }: Word, second: number) => ({
  word: spelling,
  line_1: lineWith(spelling, 0),
  line_2: lineWith(spelling, 0, second),
  line_3: partsOfSpeech[partOfSpeech],
});

/** Four words, one of them misspelt. `item` is the number of the misspelt one. */
export function misspeltItem({ spelling }: Word, wrong: string, others: string[]) {
  const shown = shuffled([wrong, ...others]);
  const [item_1, item_2, item_3, item_4] = shown;
  return { word: spelling, item: shown.indexOf(wrong) + 1, item_1, item_2, item_3, item_4 };
}

const middle = 4;

/** The nine letters of a grid, row by row, with the centre letter in the middle. */
export function gridItem({ word: { spelling }, centre }: Grid) {
  const letters = shuffled([...spelling.replace(centre, '')]);
  letters.splice(middle, 0, centre);
  return { word: spelling, ...Object.fromEntries(letters.map((letter, cell) => [`item_${cell}`, letter])) };
}
