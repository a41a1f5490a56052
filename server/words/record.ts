import { createHash } from 'node:crypto';
import type { WordRecord } from '../../contract/records/word.ts';
import { findWord, levels, words, type Word } from './index.ts';
import { pictureOf } from './pictures.ts';

/** The address of what `server/voice` says of a word, also of one that the bank lacks. */
export const clip = (spelling: string, kind = '') => `/cdn/qox/word/alvoice/${spelling}${kind}.mp3`;

/** The addresses of what `server/voice` says about a word. */
export const clips = ({ spelling }: Pick<Word, 'spelling'>) => ({
  word: clip(spelling),
  definition: clip(spelling, '-definition'),
  sentence: clip(spelling, '-sentence'),
  partOfSpeech: clip(spelling, '-partofspeech'),
});

/** A number for what is known by its name, for those who want numbers. It stays when the bank grows. */
export const numberOf = (name: string) => createHash('sha256').update(name).digest().readUIntBE(0, 6);
const byNumber = new Map(words.map((word) => [String(numberOf(word.spelling)), word]));

/** The spelling that everybody knows, and the other one. */
export const bothSpellings = ({ spelling, otherSpelling }: Word) =>
  otherSpelling ? `${spelling}/${otherSpelling}` : spelling;

/** The more frequent half of each level. */
const coreWords = new Set(
  levels.flatMap((level) => {
    const all = words.filter((word) => word.level === level).toSorted((one, other) => one.rank - other.rank);
    return all.slice(0, Math.ceil(all.length / 2));
  }),
);
export const isCore = (word: Word) => coreWords.has(word);

/** A word by either of its spellings, by both as records write them ("colour/color"), or by its number. */
export const wordBy = (text: unknown) =>
  findWord(String(text).trim().split('/')[0]!) ?? byNumber.get(String(text));

export function recordOf(word: Word): WordRecord {
  const { word: purl, definition: durl, sentence: eurl } = clips(word);
  return {
    id: word.spelling,
    spell: bothSpellings(word),
    partofSpeech: word.partOfSpeech,
    internationalPhoneticAlphabet: word.phonetics,
    websterPhoneticAlphabet: '',
    chinesemeaning: word.chinese,
    def: word.definition,
    exp: word.example,
    purl,
    durl,
    eurl,
    spellImage: pictureOf(word) ?? '',
    kernel: isCore(word) ? 1 : 0,
  };
}
