/*
 * Checks that questions made from real words of the bank can be solved with their stored answers,
 * and that dictation is replaced for words unsuited to it.
 */
import { expect, test } from 'vitest';
import type { DrillKind } from '../../contract/records/training.ts';
import { findWord } from '../words/index.ts';
import { questionFor } from './questions.ts';

const ask = (spelling: string, kind: DrillKind) => questionFor(findWord(spelling)!, [kind], '1-1');

test('a sentence has a gap, and a Chinese translation', () => {
  const { question, answer } = ask('dog', 'sentence_to_word');
  const { example, exampleChinese } = findWord('dog')!;
  expect(question.replace('____', answer)).toBe(`${example}\n${exampleChinese}`);
});

test('the answer consists of the missing letters', () => {
  const { question, answer } = ask('elephant', 'fill_word');
  const letters = [...answer];
  // Each blank takes the next letter of the answer, so the order counts, and no letter may be left
  // over.
  expect(question.replaceAll('_', () => letters.shift()!)).toBe('elephant');
  expect(letters).toEqual([]);
});

test('words that cannot be recognised by ear are not dictated', () => {
  // The kind is drawn at random, so a single draw could miss a wrong one.
  const kinds = new Set(
    Array.from(
      { length: 40 },
      () => questionFor(findWord('son')!, ['audio_spelling_word', 'fill_word'], '').kind,
    ),
  );
  expect([...kinds], 'another chosen kind fits').toEqual(['fill_word']);
  expect(ask('dog', 'audio_spelling_word').kind).toBe('audio_spelling_word');
  expect(ask('son', 'audio_spelling_word').kind).toBe('spelling_word');
});
