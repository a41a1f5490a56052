import { existsSync, readFileSync } from 'node:fs';
import type { RelationKind } from '../../contract/records/learning.ts';
import { findWord, levels, type PartOfSpeech, type Word } from './index.ts';

// What cards show of a word beside what the bank says: fixed phrases, relatives, and how it is cut into syllables.

const linesOf = (name: string) => {
  const file = new URL(`cards/${name}.txt`, import.meta.url);
  if (!existsSync(file)) return [];
  return readFileSync(file, 'utf8')
    .split('\n')
    .filter((line) => line && !line.startsWith('#'))
    .map((line) => line.split('|').map((cell) => cell.trim()));
};

export interface FixedPhrase {
  en: string;
  zh: string;
}

const phrases = new Map(
  levels
    .flatMap((level) => linesOf(`phrases${level}`))
    .map(([word = '', ...cells]) => [
      word,
      Array.from({ length: cells.length / 2 }, (_, index): FixedPhrase => ({
        en: cells[2 * index]!,
        zh: cells[2 * index + 1]!,
      })),
    ]),
);
export const phrasesOf = ({ spelling }: Word) => phrases.get(spelling) ?? [];
export const wordsWithPhrases = () => [...phrases.keys()];

export const shortNames: Record<PartOfSpeech, string> = {
  noun: 'n.',
  verb: 'v.',
  adjective: 'adj.',
  adverb: 'adv.',
  pronoun: 'pron.',
  preposition: 'prep.',
  conjunction: 'conj.',
  number: 'num.',
  exclamation: 'int.',
  article: 'art.',
};

export interface Relative {
  spelling: string;
  partOfSpeech: string;
  chinese: string;
}
export interface Relatives {
  kind: RelationKind;
  /** The root, prefix or suffix that they have in common; empty for other kinds. */
  part: string;
  words: Relative[];
}

const kinds: RelationKind[] = [
  'root',
  'prefix',
  'suffix',
  'synonym',
  'antonym',
  'abstract_noun',
  'derivative',
];

/** "glad" is a word of the bank; "gladly adv. 乐意地" says itself what the bank does not. */
function readRelative(text: string): Relative {
  const [, spelling = text, partOfSpeech = '', chinese = ''] = /^(.+?) ([a-z]+\.) (.+)$/.exec(text) ?? [];
  const word = findWord(spelling);
  if (!partOfSpeech && !word) throw new Error(`The bank does not know "${spelling}"`);
  return {
    spelling,
    partOfSpeech: partOfSpeech || shortNames[word!.partOfSpeech],
    chinese: chinese || word!.chinese,
  };
}

/** "synonym: glad; cheerful adj. 快活的", "suffix -ly: gladly adv. 乐意地" */
function readRelatives(text: string): Relatives {
  const [, name = '', part = '', list = ''] = /^([a-z_]+)(?: (\S+))?: (.+)$/.exec(text) ?? [];
  const kind = kinds.find((one) => one === name);
  if (!kind) throw new Error(`"${text}" is no group of relatives`);
  return { kind, part, words: list.split(';').map((one) => readRelative(one.trim())) };
}

const relatives = new Map(
  linesOf('relatives').map(([word = '', ...groups]) => [word, groups.map(readRelatives)]),
);
export const relativesOf = ({ spelling }: Word) => relatives.get(spelling) ?? [];

const syllables = new Map(
  linesOf('syllables')
    .flatMap(([cuts = '']) => cuts.split(' '))
    .map((cut) => [cut.replaceAll('-', ''), cut.split('-')]),
);
/** The syllables of a longer word: three or more. */
export const syllablesOf = ({ spelling }: Word) => syllables.get(spelling);
