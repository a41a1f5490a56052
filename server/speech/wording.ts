import { wordOf } from '../talk/forms.ts';
import { findWord, words } from '../words/index.ts';
import { isOneOf } from '../words/questions.ts';
import { wordsOf } from './language.ts';

/** The stem of a word, so that "boys" matches "boy", "likes" matches "like" and "running" matches "run". */
export const stem = (word: string) =>
  word
    .replace(/(?<=..)('s|(?<![su])s)$/, '')
    .replace(/(?<=..)(ied|ie|(?<![aeiou])y)$/, 'i')
    .replace(/(?<=..)(ing|ed|e)$/, '')
    .replace(/(.)\1$/, '$1');

/** Words that can occur in any answer. */
export const small = new Set([
  ...words.filter(({ topic }) => topic === 'grammar').map(({ spelling }) => spelling.toLowerCase()),
  ...wordsOf('am is are was were has had does did there an'),
]);

/** Other words that count as a key word. In `kinds`, all things of a kind do. */
const instead = new Map([
  ['mother', ['mom', 'mum', 'mommy', 'mummy']],
  ['father', ['dad', 'daddy']],
  ['pet', ['puppy', 'bunny']],
]);
const kinds = new Map([
  ['pet', 'animal'],
  ['food', 'food'],
]);

/** Whether a key word or a replacement for it was said. */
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

/** The stems of all content words. */
export const stemsOf = (all: string[]) => new Set(all.filter((word) => !small.has(word)).map(stem));
