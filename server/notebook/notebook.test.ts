import { expect, test } from 'vitest';
import { masteredBy, note, takeOut, tallies, wordBook } from './notebook.ts';

test('a word is mastered as long as four of five answers from all places are right', () => {
  const answers = (place: 'training' | 'plan 7', ...verdicts: boolean[]) => {
    for (const isRight of verdicts) note(1, 'apple', place, isRight);
    return masteredBy(1);
  };
  expect(answers('training', true, true)).toBe(1);
  expect(answers('plan 7', false)).toBe(0);
  expect(answers('training', true, true)).toBe(1);
  note(1, 'plum', 'plan 7', true);
  expect(masteredBy(1), 'only training words count').toBe(1);

  expect(tallies(1).get('apple')).toEqual({ tries: 5, right: 4 });
  expect(tallies(1, ['plan 7']).get('apple')).toEqual({ tries: 1, right: 0 });
  expect(tallies(1, ['plan 8']).size).toBe(0);
  expect(tallies(2).size + masteredBy(2)).toBe(0);
});

test('the word book can be filtered by place, and a word that was taken out returns with the next try', () => {
  note(3, 'pear', 'plan 7', false);
  note(3, 'plum', 'training', true);
  expect(wordBook(3)).toEqual([
    { word: 'pear', isMastered: false },
    { word: 'plum', isMastered: true },
  ]);
  expect(wordBook(3, 'plan 7').map(({ word }) => word)).toEqual(['pear']);

  takeOut(3, 'pear');
  expect(wordBook(3).map(({ word }) => word)).toEqual(['plum']);
  note(3, 'pear', 'review', false);
  expect(wordBook(3, 'plan 7').map(({ word }) => word)).toEqual(['pear']);
});
