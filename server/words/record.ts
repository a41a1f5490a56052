import { createHash } from 'node:crypto';
import type { WordRecord } from '../../contract/records/word.ts';
import { findWord, levels, words, type Word } from './index.ts';
import { pictureOf } from './pictures.ts';

/** The address of a recording by `server/voice`. It also works for words that are not in the bank. */
export const clip = (spelling: string, kind = '') => `/cdn/qox/word/alvoice/${spelling}${kind}.mp3`;

/** The addresses of all recordings of a word by `server/voice`. */
export const clips = ({ spelling }: Pick<Word, 'spelling'>) => ({
  word: clip(spelling),
  definition: clip(spelling, '-definition'),
  sentence: clip(spelling, '-sentence'),
  partOfSpeech: clip(spelling, '-partofspeech'),
});

/** A number made from a name, for APIs that need numeric ids. It stays the same when the bank grows. */
export const numberOf = (name: string) => createHash('sha256').update(name).digest().readUIntBE(0, 6);
const byNumber = new Map(words.map((word) => [String(numberOf(word.spelling)), word]));

/** The usual spelling, followed by the other one if there is one. */
export const bothSpellings = ({ spelling, otherSpelling }: Word) =>
  otherSpelling ? `${spelling}/${otherSpelling}` : spelling;

/** The more frequent half of the words of each level. */
const coreWords = new Set(
  levels.flatMap((level) => {
    const all = words.filter((word) => word.level === level).toSorted((one, other) => one.rank - other.rank);
    return all.slice(0, Math.ceil(all.length / 2));
  }),
);
export const isCore = (word: Word) => coreWords.has(word);

/** Finds a word by one spelling, by both as in records ("colour/color"), or by its number. */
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
