import { existsSync, readFileSync } from 'node:fs';
import type { RelationKind } from '../../contract/records/learning.ts';
import { findWord, levels, type PartOfSpeech, type Word } from './index.ts';

// The parts of word cards that are not in the word bank's tables: fixed phrases, related words and syllables.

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
  /** The common root, prefix or suffix; empty for other kinds. */
  part: string;
  words: Relative[];
}

const table = linesOf('relatives');

/** Words that are not in the bank, or have another meaning there: "light/2" is the opposite of "heavy". */
const others = new Map(
  table
    .filter(([first = '']) => first.startsWith('+'))
    .map(([first = '', partOfSpeech = '', chinese = '']) => {
      const name = first.slice(2);
      return [name, { spelling: name.split('/')[0]!, partOfSpeech, chinese }];
    }),
);

function relative(name: string): Relative {
  const word = findWord(name);
  const found = word
    ? { spelling: word.spelling, partOfSpeech: shortNames[word.partOfSpeech], chinese: word.chinese }
    : others.get(name);
  if (!found) throw new Error(`Nobody says what "${name}" means`);
  return found;
}

const relatives = new Map<string, Relatives[]>();

function relate(name: string, kind: RelationKind, names: string[], part = '') {
  const own = relatives.get(name) ?? [];
  relatives.set(name, own);
  const group = own.find((one) => one.kind === kind) ?? { kind, part, words: [] };
  if (!own.includes(group)) own.push(group);
  if (group.part !== part) return; // a word is in one group of each kind, so the first prefix or suffix counts
  const known = [name, ...group.words.map(({ spelling }) => spelling)];
  group.words.push(...names.filter((one) => !known.includes(one)).map(relative));
}

const namesIn = (cell = '') => cell.split(' ').filter(Boolean);

/** The first word of a line in the table selects the reader for the line. */
const readers: Record<string, (part: string, ...cells: string[]) => void> = {
  synonym: (_, cell) => namesIn(cell).forEach((name) => relate(name, 'synonym', namesIn(cell))),
  antonym(_, ...sides) {
    const [left, right] = sides.map(namesIn) as [string[], string[]];
    left.forEach((name) => relate(name, 'antonym', right));
    right.forEach((name) => relate(name, 'antonym', left));
  },
  family(_, base = '', made) {
    const all = namesIn(made);
    const nouns = all.filter((name) => name.endsWith('*')).map((name) => name.slice(0, -1));
    const rest = all.filter((name) => !name.endsWith('*'));
    if (nouns.length > 0) relate(base, 'abstract_noun', nouns);
    if (rest.length > 0) relate(base, 'derivative', rest);
    [...nouns, ...rest].forEach((name) => relate(name, 'root', [base]));
  },
  ...Object.fromEntries(
    (['root', 'prefix', 'suffix'] as const).map((kind) => [
      kind,
      (part: string, cell?: string) =>
        namesIn(cell).forEach((name) => relate(name, kind, namesIn(cell), kind === 'root' ? '' : part)),
    ]),
  ),
};

for (const [first = '', ...cells] of table) {
  if (first.startsWith('+')) continue;
  const [kind = '', part = ''] = first.split(' ');
  readers[kind]!(part, ...cells);
}

const order: RelationKind[] = [
  'root',
  'prefix',
  'suffix',
  'synonym',
  'antonym',
  'abstract_noun',
  'derivative',
];
const most = 6;

/** The related words by kind. If there are too many, words of a similar level are preferred. */
export function relativesOf({ spelling, level }: Word): Relatives[] {
  const distance = (one: Relative) => Math.abs((findWord(one.spelling)?.level ?? 9) - level);
  const shown = (relatives.get(spelling) ?? [])
    .toSorted((one, other) => order.indexOf(one.kind) - order.indexOf(other.kind))
    .map((group) => ({
      ...group,
      words: group.words.toSorted((one, other) => distance(one) - distance(other)).slice(0, most),
    }));
  // "action" has the same root as "act" and is also derived from it. The card shows it only once.
  const ofRoot = new Set(shown.find(({ kind }) => kind === 'root')?.words.map((one) => one.spelling));
  const isRepeated = (kind: RelationKind, one: Relative) =>
    (kind === 'derivative' || kind === 'abstract_noun') && ofRoot.has(one.spelling);
  return shown
    .map((group) => ({ ...group, words: group.words.filter((one) => !isRepeated(group.kind, one)) }))
    .filter(({ words }) => words.length > 0);
}

const hasSynonym = (word: Word, other: Word) =>
  relatives
    .get(word.spelling)
    ?.some(({ kind, words }) => kind === 'synonym' && words.some((one) => one.spelling === other.spelling)) ??
  false;
/** Whether the card of either word lists the other one as a synonym. */
export const areSynonyms = (one: Word, other: Word) => hasSynonym(one, other) || hasSynonym(other, one);

const syllables = new Map(
  linesOf('syllables')
    .flatMap(([cuts = '']) => cuts.split(' '))
    .map((cut) => [cut.replaceAll('-', ''), cut.split('-')]),
);
/** The syllables of a word with three or more; undefined for shorter words. */
export const syllablesOf = ({ spelling }: Word) => syllables.get(spelling);
