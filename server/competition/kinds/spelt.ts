import type { Word } from '../../words/index.ts';
import type { Question } from './kind.ts';

export const same = (one: string, other: string) => one.trim().toLowerCase() === other.toLowerCase();

/** What all kinds have in common in which a word is written as a whole. */
export const spelt = {
  fits: ({ byEar }: Word) => byEar,
  ask: ({ spelling }: Word): Question => ({ word: spelling }),
  solution: ({ word }: Question) => word,
  isRight: ({ word }: Question, answer: string) => same(answer, word),
};
