import { readFileSync } from 'node:fs';
import { StartError } from '../startError.ts';

/** The texts that players hear about a character or a word. README.md describes the tables. */
export interface Entry {
  /** 1 to 3 for primary school, 4 for middle school. */
  level: number;
  text: string;
  pinyin: string;
  definition: string;
  sentence: string;
}

/** A character whose halves stand side by side. */
export interface SplitCharacter extends Entry {
  halves: string[];
  /** The index of the radical in `halves`. */
  radical: number;
  /** Other halves that would also fit the definition. */
  alsoFit: string;
}

/** A word of two characters. */
interface SoundWord extends Entry {
  /** For each of the two characters, others that sound like it. */
  soundAlike: string[];
}

function readTable(name: string) {
  const lines = readFileSync(new URL(name, import.meta.url), 'utf8').split('\n');
  return lines.flatMap((line, index) => {
    if (!line || line.startsWith('#')) return [];
    const cells = line.split('|').map((cell) => cell.trim());
    if (cells.length !== 7)
      throw new StartError(`${name}, line ${index + 1}: ${cells.length} columns in place of 7`);
    const [level, text = '', pinyin = '', definition = '', sentence = '', ...more] = cells;
    return [{ entry: { level: Number(level), text, pinyin, definition, sentence } satisfies Entry, more }];
  });
}

export const splitCharacters: readonly SplitCharacter[] = readTable('halves.txt').map(
  ({ entry, more: [parts = '', alsoFit = ''] }) => ({
    ...entry,
    halves: parts.replaceAll(/[()]/g, '').split(' '),
    radical: parts.startsWith('(') ? 0 : 1,
    alsoFit,
  }),
);

export const soundWords: readonly SoundWord[] = readTable('words.txt').map(({ entry, more }) => ({
  ...entry,
  soundAlike: more,
}));
