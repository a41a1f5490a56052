import { wordOf } from '../talk/forms.ts';
import { findWord, words } from '../words/index.ts';
import { isOneOf } from '../words/questions.ts';
import { wordsOf } from './language.ts';

/** "boys" is as good as "boy", "likes" as "like" and "running" as "run". */
export const stem = (word: string) =>
  word
    .replace(/(?<=..)('s|(?<![su])s)$/, '')
    .replace(/(?<=..)(ied|ie|(?<![aeiou])y)$/, 'i')
    .replace(/(?<=..)(ing|ed|e)$/, '')
    .replace(/(.)\1$/, '$1');

/** Words that stand in every answer. */
export const small = new Set([
  ...words.filter(({ topic }) => topic === 'grammar').map(({ spelling }) => spelling.toLowerCase()),
  ...wordsOf('am is are was were has had does did there an'),
]);

/** What counts as a key word, too: other words for it, or all things of a kind. */
const instead = new Map([
  ['mother', ['mom', 'mum', 'mommy', 'mummy']],
  ['father', ['dad', 'daddy']],
  ['pet', ['puppy', 'bunny']],
]);
const kinds = new Map([
  ['pet', 'animal'],
  ['food', 'food'],
]);

/** Whether a key word is among the words that were said. */
export function isSaid(key: string, said: string[]) {
  const text = ` ${said.map(stem).join(' ')} `;
  if (
    [key, ...(instead.get(key) ?? [])].some((one) => text.includes(` ${wordsOf(one).map(stem).join(' ')} `))
  )
    return true;
  const kind = findWord(kinds.get(key) ?? '');
  const things = kind ? said.flatMap((word) => wordOf(word) ?? []) : [];
  return things.some((thing) => isOneOf(kind!, thing));
}

/** The stems of the words that tell something. */
export const stemsOf = (all: string[]) => new Set(all.filter((word) => !small.has(word)).map(stem));
