import { level1 } from './level1.ts';
import { level2 } from './level2.ts';
import { level3 } from './level3.ts';
import { level4 } from './level4.ts';
import { level5 } from './level5.ts';
import { level6 } from './level6.ts';
import type { Level, Row, Topic, Word } from './word.ts';

export type { Level, Origin, PartOfSpeech, Topic, Word } from './word.ts';

const rows: Record<Level, Row[]> = { 1: level1, 2: level2, 3: level3, 4: level4, 5: level5, 6: level6 };

export const words: readonly Word[] = ([1, 2, 3, 4, 5, 6] as const).flatMap((level) =>
  rows[level].map((row) => ({ ...row, level })),
);

const bySpelling = new Map(words.map((word) => [word.spelling, word]));

export function findWord(spelling: string): Word | undefined {
  return bySpelling.get(spelling);
}

interface Choice {
  level?: Level;
  topic?: Topic;
  count: number;
  /** Gives numbers from 0 up to 1; the same numbers pick the same words. */
  random?: () => number;
}

/** Different words in random order; fewer than asked for where the bank has no more. */
export function pickWords({ level, topic, count, random = Math.random }: Choice): Word[] {
  const left = words.filter(
    (word) => (level === undefined || word.level === level) && (topic === undefined || word.topic === topic),
  );
  const picked: Word[] = [];
  while (picked.length < count && left.length > 0) {
    picked.push(...left.splice(Math.floor(random() * left.length), 1));
  }
  return picked;
}
