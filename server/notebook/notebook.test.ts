import { expect, test } from 'vitest';
import { masteredBy, note, tallies } from './notebook.ts';

test('a word is mastered as long as four of five answers were right, wherever they were given', () => {
  const answers = (place: 'training' | 'plan 7', ...verdicts: boolean[]) => {
    for (const isRight of verdicts) note(1, 'apple', place, isRight);
    return masteredBy(1);
  };
  expect(answers('training', true, true)).toBe(1);
  expect(answers('plan 7', false)).toBe(0);
  expect(answers('training', true, true)).toBe(1);

  expect(tallies(1).get('apple')).toEqual({ tries: 5, right: 4 });
  expect(tallies(1, ['plan 7']).get('apple')).toEqual({ tries: 1, right: 0 });
  expect(tallies(1, ['plan 8']).size).toBe(0);
  expect(tallies(2).size + masteredBy(2)).toBe(0);
});
