import { expect, test } from 'vitest';
import { note } from '../notebook/notebook.ts';
import { drawWords } from './book.ts';

test('words without a right answer return first, and better known ones later, but not never', () => {
  const pupil = 1;
  const answers = { bee: '-', 'ice cream': '--', Monday: '-+--', tiger: '++-+', apple: '+' };
  for (const [word, marks] of Object.entries(answers))
    for (const mark of marks) note(pupil, word, 'game', mark === '+');

  const draws = Array.from({ length: 200 }, () => drawWords(pupil, 3).map(({ spelling }) => spelling));
  expect(new Set(draws.map((words) => words.slice(0, 2).toSorted().join()))).toEqual(
    new Set(['bee,ice cream']),
  );
  expect(new Set(draws.map(([first]) => first)).size, 'in random order').toBe(2);
  const better = draws.filter((words) => words[2] === 'tiger').length;
  expect(better).toBeGreaterThan(0);
  expect(better).toBeLessThan(100);
});
