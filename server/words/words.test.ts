import { icons } from '@iconify-json/fluent-emoji-flat';
import { expect, test } from 'vitest';
import { findWord, pickWords, words, type Word } from './index.ts';

const tokens = (text: string) => text.match(/[a-z]+/gi) ?? [];

/** "Celebration" would give "celebrate" away, and "ground" half of "playground". */
function givesAway(definition: string, spelling: string) {
  const stem = spelling.replace(/(?<=...)(ation|ing|ful|ous|ion|er|or|al|ly|e|y)$/, '');
  return tokens(definition.toLowerCase()).some(
    (token) =>
      token.startsWith(stem) || token.endsWith(stem) || (token.length > 3 && spelling.includes(token)),
  );
}

const vowel = /[iuɑɔɜ]ː|[aeɔ]ɪ|[ao]ʊ|[æeiuəɪʊʌ]/g;
const consonant = /tʃ|dʒ|[bdfhjklmnprstvwzðŋɡʃʒθ]/g;

function isPlausibleIpa(phonetics: string) {
  const syllables = phonetics.match(vowel)?.length ?? 0;
  const stresses = phonetics.match(/ˈ/g)?.length ?? 0;
  const rest = phonetics.replaceAll(vowel, '').replaceAll(consonant, '').replaceAll(/[ˈˌ]/g, '');
  return rest === '//' && stresses === (syllables > 1 ? 1 : 0);
}

const rules: Record<string, (word: Word) => boolean> = {
  'spelling: 3 to 14 small letters': ({ spelling }) => /^[a-z]{3,14}$/.test(spelling),
  'spelling: once in the bank': (word) => findWord(word.spelling) === word,
  'phonetics: IPA between slashes, one main stress': ({ phonetics }) => isPlausibleIpa(phonetics),
  'chinese: short and in Chinese': ({ chinese }) => /^[\p{Script=Han}；（）…OK]{1,12}$/u.test(chinese),
  'definition: ends with one full stop': ({ definition }) => /^[A-Z][^.]+\.$/.test(definition),
  'definition: keeps the secret': ({ definition, spelling }) => !givesAway(definition, spelling),
  'example: 5 to 14 words': ({ example }) => /^(\S+ ){4,13}\S+[.!?]$/.test(example),
  'example: has the word once': ({ example, spelling }) =>
    tokens(example).filter((token) => token === spelling).length === 1,
  'picture: is in the icon set': ({ picture }) => picture === undefined || picture in icons.icons,
};

test.each(Object.entries(rules))('every word keeps the rule for its %s', (_, keepsRule) => {
  expect(words.filter((word) => !keepsRule(word)).map((word) => word.spelling)).toEqual([]);
});

test('every level and every origin has words enough for a game', () => {
  for (const level of [1, 2, 3, 4, 5, 6] as const)
    expect(words.filter((word) => word.level === level).length).toBeGreaterThan(69);
  for (const origin of new Set(words.map((word) => word.origin))) {
    expect(words.filter((word) => word.origin === origin).length, origin).toBeGreaterThan(3);
  }
});

test('picked words fit the choice, do not repeat, and are the same for the same random numbers', () => {
  const numbers = () => {
    let seed = 7;
    return () => (seed = (seed * 16807) % 2147483647) / 2147483647;
  };
  const choice = { level: 2, topic: 'food', count: 8 } as const;
  const picked = pickWords({ ...choice, random: numbers() });
  expect(new Set(picked).size).toBe(8);
  expect(picked.every((word) => word.level === 2 && word.topic === 'food')).toBe(true);
  expect(pickWords({ ...choice, random: numbers() })).toEqual(picked);

  const all = pickWords({ count: 10_000 });
  expect(new Set(all)).toEqual(new Set(words));
  expect(all).toHaveLength(words.length);
});
