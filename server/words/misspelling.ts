import { shuffled } from '../random.ts';
import { isEnglish } from './dictionary.ts';

type Slip = [pattern: RegExp, written: string];

/** What pupils write who go by the sound: a letter is not heard, stands for another one, or is doubled. */
const byEar: Slip[] = [
  [/^k(?=n)|^w(?=r)|(?<=^w)h|g(?=n$)|gh(?=t)|(?<=m)b$|(?<=[^aeiou])e$/, ''],
  [/(?<=s)[ct](?=[ei])|(?<=e)a(?=[dlst])|d(?=ge)|t(?=ch)|(?<=[fst])c(?=k)/, ''],
  [/([a-z])\1/, '$1'],
  [/(?<=[aeiou])([bdfglmnprst])(?=[aeiouy]|$)/, '$1$1'],
  [/ie/, 'ei'],
  [/ei/, 'ie'],
  [/ea|(?<=.)e(?=[^aeiou]e$)|(?<=[^aeiou])i(?=que$)/, 'ee'],
  [/ee/, 'ea'],
  [/ai|a(?=[^aeiou]e$)/, 'ay'],
  [/ay/, 'ai'],
  [/oa|ow(?=.)/, 'o'],
  [/ou/, 'ow'],
  [/ow/, 'ou'],
  [/oo/, 'u'],
  [/au/, 'aw'],
  [/aw/, 'au'],
  [/oi/, 'oy'],
  [/(?<=.)[iu]r/, 'er'],
  [/(?<=.)er(?=.)/, 'ur'],
  [/[ao]r$/, 'er'],
  [/er$/, 'or'],
  [/le$/, 'el'],
  [/[ae]l$/, 'le'],
  [/(?<=.)e(?=n$|nt$|nce$)/, 'a'],
  [/(?<=.)a(?=n$|nt$|nce$)/, 'e'],
  [/a(?=ble$)/, 'i'],
  [/i(?=ble$)/, 'a'],
  [/(?<=..)o(?=n$)/, 'e'],
  [/ous$/, 'us'],
  [/tion/, 'sion'],
  [/sion/, 'tion'],
  [/ture$/, 'cher'],
  [/(?<=[^aeiou])y$/, 'ey'],
  [/ey$/, 'y'],
  [/ph/, 'f'],
  [/ck|c(?=[aou])/, 'k'],
  [/k(?=[aeiou]|$)/, 'c'],
  [/c(?=[eiy])/, 's'],
  [/s(?=[ei])/, 'c'],
  [/x/, 'ks'],
  [/qu/, 'kw'],
  [/g(?=[ei])/, 'j'],
  [/j/, 'g'],
  [/z/, 's'],
];

/** What they write who are not sure, or hit the letters in the wrong order. */
const byChance: Slip[] = [
  [/(?<=.)e(?=.)/, 'i'],
  [/(?<=.)i/, 'e'],
  [/(?<=.)a/, 'e'],
  [/(?<=.)o/, 'u'],
  [/(?<=.)u/, 'o'],
  [/(?<=.)([a-z])([a-z])/, '$2$1'],
  [/(?<=.)([a-z])/, '$1$1'],
];

/** What a slip may bring into a word by accident, and no pupil should read. */
const rude = /cok|crap|cum|fuk|niger|penis|porn|puss|sex|shet|shit|tits/;

/** Every text that a slip can make of a word, one for each place where it fits. */
const made = (slips: Slip[], word: string) =>
  slips.flatMap(([pattern, written]) =>
    [...word.matchAll(new RegExp(pattern, 'g'))].map(({ index }) => {
      const here = new RegExp(pattern, 'y');
      here.lastIndex = index;
      return word.replace(here, written);
    }),
  );

/** Different misspellings of a word in random order, the likelier ones first. None is a word itself. */
export function misspellings(word: string): string[] {
  const wrong = [byEar, byChance].flatMap((slips) => shuffled(made(slips, word)));
  return [...new Set(wrong)].filter(
    (text) => text !== word && !isEnglish(text) && (!rude.test(text) || rude.test(word)),
  );
}

export const misspelt = (word: string) => misspellings(word)[0] ?? word + word.at(-1);
