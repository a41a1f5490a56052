import { readFileSync } from 'node:fs';
import { readTable } from './table.ts';
import { levels, type Level, type Topic, type Word } from './word.ts';

export { levels } from './word.ts';
export type { Level, Origin, PartOfSpeech, Topic, Word } from './word.ts';

const read = (name: string, level: Level) =>
  readTable(readFileSync(new URL(`${name}.txt`, import.meta.url), 'utf8'), level);

export const words: readonly Word[] = levels.flatMap((level) => read(`level${level}`, level));

const bySpelling = new Map(
  [...read('retired', 6), ...words].flatMap((word) =>
    [word.spelling, word.otherSpelling ?? word.spelling].map((key) => [key, word]),
  ),
);
/** Records of pupils may still use the earlier spelling with a small letter. */
for (const spelling of ['Arctic', 'Antarctic'])
  bySpelling.set(spelling.toLowerCase(), bySpelling.get(spelling)!);

/** Finds a word by either of its spellings, such as "colour" and "color". */
export function findWord(spelling: string): Word | undefined {
  return bySpelling.get(spelling);
}

interface Choice {
  level?: Level;
  topic?: Topic;
  count: number;
  /** Includes words whose spelling cannot be known from their sound. */
  all?: boolean;
  /** Returns numbers from 0 up to 1. The same numbers give the same words. */
  random?: () => number;
}

/** Different words in random order. The list is shorter than `count` if too few words fit. */
export function pickWords({ level, topic, count, all, random = Math.random }: Choice): Word[] {
  const left = words.filter(
    (word) =>
      (all || word.byEar) &&
      (level === undefined || word.level === level) &&
      (topic === undefined || word.topic === topic),
  );
  const picked: Word[] = [];
  while (picked.length < count && left.length > 0) {
    picked.push(...left.splice(Math.floor(random() * left.length), 1));
  }
  return picked;
}
