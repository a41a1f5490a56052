import { expect, test } from 'vitest';
import type { DrillKind } from '../../contract/records/training.ts';
import { isRight, optionsFor } from './exercises.ts';
import { findWord, words } from './index.ts';
import { areAlike, meansTheSame } from './meanings.ts';

test.each([
  ['hat', 'cap', 'alike', 'the same'],
  ['mouse', 'rat', 'alike', 'the same'],
  ['bye', 'goodbye', 'alike', 'the same'],
  ['someone', 'somebody', 'alike', 'the same'],
  ['do', 'make', 'alike', 'the same'],
  ['problem', 'question', 'alike', 'the same'],
  ['repair', 'mend', 'alike', 'the same'],
  ['grandpa', 'grandfather', 'alike', 'the same'],
  ['appreciate', 'appreciation', 'alike', 'the same'], // the card shows 感激；欣赏 for both
  ['he', 'him', 'alike', 'two things'],
  ['they', 'them', 'alike', 'two things'],
  ['she', 'her', 'alike', 'two things'],
  ['watch', 'look', 'alike', 'two things'],
  ['hello', 'hi', 'alike', 'two things'],
  ['above', 'over', 'alike', 'two things'],
  ['cook', 'chef', 'alike', 'two things'],
  ['dog', 'cat', 'different', 'two things'],
])('%s and %s are %s, and mean %s', (one, other, likeness, meaning) => {
  const [word, second] = [findWord(one)!, findWord(other)!];
  expect([areAlike(word, second), areAlike(second, word)]).toEqual(Array(2).fill(likeness === 'alike'));
  expect([meansTheSame(word, second), meansTheSame(second, word)]).toEqual(
    Array(2).fill(meaning === 'the same'),
  );
});

test('each word gets four options, and only the right one is like the word', () => {
  for (const word of words.filter((_, index) => index % 20 === 0)) {
    const options = optionsFor(word).map(({ value }) => findWord(value)!);
    expect(new Set(options).size, word.spelling).toBe(4);
    expect(options.filter((option) => areAlike(option, word))).toEqual([word]);
  }
});

test.each<[word: string, kind: DrillKind, blanks: string, given: string, isRight: boolean]>([
  ['T-shirt', 'spelling_word', '', 'tshirt', true],
  ['ice cream', 'spelling_word', '', 'icecream', true],
  ['Monday', 'audio_spelling_word', '', 'monday', true],
  ['colour', 'audio_spelling_word', '', 'color', true],
  ['colour', 'spelling_word', '', 'colr', false],
  ['dog', 'spelling_word', '', 'dogs', false],
  ['hat', 'spelling_word', '', 'cap', true],
  ['hat', 'audio_spelling_word', '', 'cap', false],
  ['he', 'spelling_word', '', 'him', false],
  ['elephant', 'fill_word', 'el_ph_nt', 'ea', true],
  ['elephant', 'fill_word', 'el_ph_nt', 'ae', false],
  ['elephant', 'fill_word', 'el_ph_nt', 'eab', false],
  ['centre', 'fill_word', 'cent__', 'er', true],
  ['colour', 'fill_word', 'c_lo_r', 'o', false],
])('"%s" in %s %s, answered with "%s": %s', (word, kind, question, given, verdict) => {
  const letters = [...word].filter((_, index) => question[index] === '_').join('');
  const answer = kind === 'fill_word' ? letters : word;
  expect(isRight({ kind, word, question, answer }, given)).toBe(verdict);
});
