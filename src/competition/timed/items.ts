import type { StageWord } from '@contract/records/stage.ts';

const cells = [0, 1, 2, 3, 4, 5, 6, 7, 8] as const;
/** The letters of a grid, row by row. */
export const gridOf = (word: Omit<StageWord, 'word_audio'>) =>
  cells.map((cell) => word[`item_${cell}`] ?? '');

const choices = [1, 2, 3, 4] as const;
/** Four words, one of them misspelt. */
export const choicesOf = (word: Omit<StageWord, 'word_audio'>) =>
  choices.map((choice) => word[`item_${choice}`] ?? '');
