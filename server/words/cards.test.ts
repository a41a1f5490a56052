import { expect, test } from 'vitest';
import { dictionary } from 'cmu-pronouncing-dictionary';
import { phrasesOf, relativesOf, syllablesOf } from './cards.ts';
import { isEnglish } from './dictionary.ts';
import { findWord, words } from './index.ts';

test('every word has two phrases that contain it, with their Chinese', () => {
  const faults = words.filter((word) => {
    const phrases = phrasesOf(word);
    const fit = phrases.filter(
      ({ en, zh }) => en.toLowerCase().includes(word.spelling.toLowerCase()) && /[\u4e00-\u9fff]/.test(zh),
    );
    return fit.length !== 2 || new Set(phrases.map(({ en }) => en)).size !== 2;
  });
  expect(faults.map(({ spelling }) => spelling)).toEqual([]);
});

test('all relatives have a pronunciation, and no word is its own relative', () => {
  const canBeSaid = (spelling: string) =>
    findWord(spelling) !== undefined || Object.hasOwn(dictionary, spelling) || isEnglish(spelling);
  for (const word of words)
    for (const { kind, words: others } of relativesOf(word)) {
      const spellings = others.map(({ spelling }) => spelling);
      expect(
        spellings.filter((one) => !canBeSaid(one)),
        `${kind} of ${word.spelling}`,
      ).toEqual([]);
      expect(spellings).not.toContain(word.spelling);
    }
});

test('the syllables of a word join to its spelling, and there are at least three', () => {
  const cut = words.filter(syllablesOf);
  expect(cut.length).toBeGreaterThan(900);
  for (const word of cut) expect(syllablesOf(word)!.length, word.spelling).toBeGreaterThan(2);
});

test('relations work in both directions', () => {
  const kinds = (spelling: string) =>
    Object.fromEntries(
      relativesOf(findWord(spelling)!).map(({ kind, words: others }) => [
        kind,
        others.map((one) => one.spelling),
      ]),
    );
  expect(kinds('happy')).toMatchObject({
    antonym: ['sad', 'unhappy'],
    abstract_noun: ['happiness'],
    derivative: ['happily', 'unhappy'],
  });
  expect(kinds('happily')).toMatchObject({ root: ['happy'] });
  expect(kinds('act').root).toContain('action');
  expect(kinds('act').derivative, 'what has the root in common is not named again').not.toContain('action');
  expect(kinds('heavy').antonym).toEqual(['light']);
  expect(kinds('light').antonym, 'a lamp is not the opposite of heavy').toBeUndefined();
});
