import { soundsOf } from './dictionary.ts';

/** The pronunciations of a word without stress marks; empty if the dictionary does not contain the word. */
export const pronunciations = (word: string) =>
  [word, `${word}(1)`, `${word}(2)`, `${word}(3)`].flatMap(
    (key) => soundsOf(key)?.replace(/\d| #.*/g, '') ?? [],
  );

/** The sounds of American English: the phonetic signs of the word bank, with the engine's names. */
const sounds = Object.entries({
  ɜːr: 'ER',
  ər: 'ER',
  aɪ: 'AY',
  aʊ: 'AW',
  ɔɪ: 'OY',
  oʊ: 'OW',
  eɪ: 'EY',
  tʃ: 'CH',
  dʒ: 'JH',
  ɑ: 'AA',
  ɔ: 'AO',
  æ: 'AE',
  ʌ: 'AH',
  ə: 'AH',
  e: 'EH',
  ɪ: 'IH',
  i: 'IY',
  ʊ: 'UH',
  u: 'UW',
  ŋ: 'NG',
  ʃ: 'SH',
  ʒ: 'ZH',
  θ: 'TH',
  ð: 'DH',
  j: 'Y',
  h: 'HH',
  ɡ: 'G',
  ...Object.fromEntries([...'bdfklmnprstvwz'].map((letter) => [letter, letter.toUpperCase()])),
});
const sound = new RegExp(`(${sounds.map(([sign]) => sign).join('|')})ː?`, 'g');
const names = new Map(sounds);

/** Converts "/ˈæpəl/" to "AE P AH L". */
export const fromPhonetics = (phonetics: string) =>
  [...phonetics.matchAll(sound)].map(([, sign = '']) => names.get(sign)).join(' ');

/**
 * The phonetic signs of recognised sounds. They are taken from the word's phonetics if the pronunciation is the same.
 */
export const signsOf = (way: string[], phonetics: string) =>
  way.join(' ') === fromPhonetics(phonetics)
    ? phonetics.match(sound)!
    : way.map((name) => sounds.findLast(([, own]) => own === name)![0]);

/** British speakers drop each "r" that is not followed by a vowel: "star" becomes "S T AA". */
const withoutR = (way: string) =>
  way
    .replace(/(?<=[AEIOU][A-Z] .*)\bER$/, 'AH')
    .replace(/\b(IH|IY|UH|UW|AY|AW) R(?! [AEIOU])/g, '$1 AH')
    .replace(/\b([AEO][A-Z]) R(?! [AEIOU])/g, '$1');

/** British speakers use other vowels in words such as "grass" and "bird". */
const withBritishVowels = (way: string) =>
  way.replace(/\bAE(?= (F|TH|S|N S|N T|N CH|M P L)\b)/g, 'AA').replace(/\bER(?= [^AEIOU])/g, 'AH');

/** Adds the British pronunciations that differ. */
export function withBritishWays(ways: string[]) {
  const british = ways.map(withoutR);
  return [...new Set([...ways, ...british, ...british.map(withBritishVowels)])];
}
