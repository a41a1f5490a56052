import type { Word } from '../../words/index.ts';
import type { Question } from './kind.ts';

export const same = (one: string, other: string) => one.trim().toLowerCase() === other.toLowerCase();

/** The settings that all kinds with whole words as answers share. */
export const spelt = {
  fits: ({ byEar }: Word) => byEar,
  ask: ({ spelling }: Word): Question => ({ word: spelling }),
  solution: ({ word }: Question) => word,
  isRight: ({ word }: Question, answer: string) => same(answer, word),
};
