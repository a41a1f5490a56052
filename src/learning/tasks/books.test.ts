/*
 * Checks the rounding, the fallback total and the limits of a level's trained percentage.
 */
import { expect, test } from 'vitest';
import { trainedPart } from './books.ts';

const level = (trained: number, training: number, word_count = 0) => ({
  word_count,
  progress: { status: 'in_progress' as const, trained_word_count: trained, training_word_count: training },
});

// 7 of 9 is 77.8, so 78. A training count of 0 falls back to word_count: 3 of 4 gives 75.
test.each([
  [level(7, 9), 78],
  [level(3, 0, 4), 75],
  [level(0, 0), 0],
  [level(12, 9), 100],
  [{ word_count: 5 }, 0],
])('%o is trained by %d per cent', (one, part) => expect(trainedPart(one)).toBe(part));
