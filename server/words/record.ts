import type { WordRecord } from '../../contract/records/word.ts';
import type { Word } from './index.ts';

const clip = (spelling: string, kind = '') => `/cdn/qox/word/alvoice/${spelling}${kind}.mp3`;

/** The addresses of what `server/voice` says about a word. */
export const clips = ({ spelling }: Word) => ({
  word: clip(spelling),
  definition: clip(spelling, '-definition'),
  sentence: clip(spelling, '-sentence'),
});

/** The spelling that everybody knows, and the other one. */
export const bothSpellings = ({ spelling, otherSpelling }: Word) =>
  otherSpelling ? `${spelling}/${otherSpelling}` : spelling;

export function recordOf(word: Word): WordRecord {
  const { word: purl, definition: durl, sentence: eurl } = clips(word);
  return {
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
  };
}
