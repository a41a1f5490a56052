import { soundsOf } from './dictionary.ts';

/** The ways in which a word is said, without the stress; none for words that the dictionary does not know. */
export const pronunciations = (word: string) =>
  [word, `${word}(1)`, `${word}(2)`, `${word}(3)`].flatMap(
    (key) => soundsOf(key)?.replace(/\d| #.*/g, '') ?? [],
  );

/** The sounds of American English: as the bank writes them, and by the names that the engine has for them. */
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

/** "/ˈæpəl/" as "AE P AH L". */
export const fromPhonetics = (phonetics: string) =>
  [...phonetics.matchAll(sound)].map(([, sign = '']) => names.get(sign)).join(' ');

/** How the sounds of a word are written: as in its phonetics, unless they were heard in another way. */
export const signsOf = (way: string[], phonetics: string) =>
  way.join(' ') === fromPhonetics(phonetics)
    ? phonetics.match(sound)!
    : way.map((name) => sounds.findLast(([, own]) => own === name)![0]);

/** British speakers leave out each "r" that no vowel follows: "star" as "S T AA" … */
const withoutR = (way: string) =>
  way
    .replace(/(?<=[AEIOU][A-Z] .*)\bER$/, 'AH')
    .replace(/\b(IH|IY|UH|UW|AY|AW) R(?! [AEIOU])/g, '$1 AH')
    .replace(/\b([AEO][A-Z]) R(?! [AEIOU])/g, '$1');

/** … and have other vowels in "grass" and "bird". */
const withBritishVowels = (way: string) =>
  way.replace(/\bAE(?= (F|TH|S|N S|N T|N CH|M P L)\b)/g, 'AA').replace(/\bER(?= [^AEIOU])/g, 'AH');

/** Ways of saying something, and how British speakers say it where that differs. */
export function withBritishWays(ways: string[]) {
  const british = ways.map(withoutR);
  return [...new Set([...ways, ...british, ...british.map(withBritishVowels)])];
}
