import { expect, test } from 'vitest';
import { nextStep } from './nextStep.ts';

test.each<[what: string, there: number[], wanted: number[], ...steps: unknown[]]>([
  ['nothing has changed', [0, 1, 2], [0, 1, 2]],
  ['pages were opened', [0, 1], [0, 1, 2, 3], 'push', 'push'],
  ['pages were closed', [0, 1, 2, 3], [0, 1], 2],
  ['the top page was replaced', [0, 1, 2], [0, 1, 3], 'replace'],
  ['one page replaces three', [0, 1, 2, 3, 4], [0, 1, 5], 2, 'replace'],
  ['all pages were replaced', [0, 1, 2], [0, 3, 4], 1, 'replace', 'push'],
])('when %s, the history follows', (_, there, wanted, ...steps) => {
  const taken = [];
  for (let step = nextStep(there, wanted); step !== undefined; step = nextStep(there, wanted)) {
    taken.push(step);
    if (typeof step === 'number') there = there.slice(0, -step);
    else there = wanted.slice(0, there.length + (step === 'push' ? 1 : 0));
  }
  expect([taken, there]).toEqual([steps, wanted]);
});
