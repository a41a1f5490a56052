import { expect, test } from 'vitest';
import type { DrillKind } from '../../contract/records/training.ts';
import { findWord, words } from '../words/index.ts';
import { isRight, questionFor } from './questions.ts';

const ask = (spelling: string, kind: DrillKind) => questionFor(findWord(spelling)!, [kind], '1-1');

test('a word can be chosen among four, of which no other one means the same', () => {
  for (const word of words.filter((_, index) => index % 20 === 0)) {
    const { options, answer } = ask(word.spelling, 'chinese_to_word');
    const values = options!.map(({ value }) => value);
    expect(new Set(values).size, word.spelling).toBe(4);
    expect(values).toContain(answer);
    const same = values.filter((value) => findWord(value)!.chinese === word.chinese);
    expect(same).toEqual([word.spelling]);
  }
});

test('a sentence has a gap, and its Chinese tells what is missing', () => {
  const { question, answer } = ask('dog', 'sentence_to_word');
  const { example, exampleChinese } = findWord('dog')!;
  expect(question.replace('____', answer)).toBe(`${example}\n${exampleChinese}`);
});

test('missing letters are what the answer brings', () => {
  const { question, answer } = ask('elephant', 'fill_word');
  const letters = [...answer];
  expect(question.replaceAll('_', () => letters.shift()!)).toBe('elephant');
  expect(letters).toEqual([]);
});

test('nobody has to write by ear what cannot be heard', () => {
  expect(ask('dog', 'audio_spelling_word').kind).toBe('audio_spelling_word');
  expect(ask('son', 'audio_spelling_word').kind).toBe('spelling_word');
});

test.each([
  ['T-shirt', 'tshirt', true],
  ['ice cream', 'icecream', true],
  ['Monday', 'monday', true],
  ['colour', 'colour', true],
  ['colour', 'color', true],
  ['colour', 'colr', false],
  ['dog', 'dogs', false],
])('"%s" written as "%s": %s', (spelling, given, verdict) => {
  expect(isRight(ask(spelling, 'spelling_word'), findWord(spelling)!, given)).toBe(verdict);
});
