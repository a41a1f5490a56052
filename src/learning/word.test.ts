/*
 * Checks how a headword is marked in a phrase, and how phrases and related words are read from
 * differing field names.
 */
import { expect, test } from 'vitest';
import { markWord, phraseLines, relativesOf } from './word.ts';

// Brackets stand for the highlighted parts. The headword is trimmed, matched in upper and lower
// case and found inside longer words; an empty one marks nothing.
test.each([
  ['ability to do', 'ability', '[ability] to do'],
  ['have the ability to do sth', ' ability ', 'have the [ability] to do sth'],
  ['inability', 'ability', 'in[ability]'],
  ['Able and able', 'able', '[Able] and [able]'],
  ['a rare gift', 'ability', 'a rare gift'],
  ['', 'ability', ''],
  ['ability', '', 'ability'],
])('in "%s" the word "%s" is marked', (phrase, word, expected) => {
  const parts = markWord(phrase, word);
  expect(parts.map(({ text, highlight }) => (highlight ? `[${text}]` : text)).join('')).toBe(expected);
});

test('phrases and related words are read under all field names that servers use', () => {
  expect(
    phraseLines([{ phrase: 'a cat', translation: '一只猫' }, { en: 'cats', zh: '' }, 'big cat']),
  ).toEqual([
    { en: 'a cat', zh: '一只猫' },
    { en: 'cats', zh: '' },
    { en: 'big cat', zh: '' },
  ]);
  const [relatives] = relativesOf([
    { type: 'synonym', items: [{ word_text: 'big', chinese_meaning: '大的', audio: 'big.mp3' }] },
  ]);
  // The label comes from the type, and the missing part of speech becomes 'n.'.
  expect(relatives).toMatchObject({
    label: '近义词',
    items: [{ word: 'big', partOfSpeech: 'n.', meaning: '大的', audio: 'big.mp3' }],
  });
});
