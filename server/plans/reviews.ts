import type { TestOutcome } from '../../contract/records/plan.ts';
import { dateOf } from '../dates.ts';
import { Refusal } from '../http/handlers.ts';
import { wordBook } from '../notebook/notebook.ts';
import { bothSpellings, wordBy } from '../words/record.ts';
import { effortsOf, wordsReviewedOn } from './efforts.ts';
import { outcomeOf } from './outcome.ts';
import { addEffort, noteAnswers } from './standings.ts';

/**
 * Stores the result of a review of words from the pupil's word book. A test that is sent again with the same id, after
 * a lost response, counts once. A word earns a point only once a day.
 */
export function review(pupil: number, rightIds: unknown, wrongIds: unknown, testId: unknown): TestOutcome {
  const test = testId ? String(testId).slice(0, 50) : undefined;
  const known = test && effortsOf(pupil).find((effort) => effort.test === test);
  const inBook = new Set(wordBook(pupil).map(({ word }) => word));
  const read = (ids: unknown) =>
    new Set(
      (Array.isArray(ids) ? ids : [])
        .flatMap((id) => wordBy(id) ?? [])
        .filter((word) => known || inBook.has(word.spelling)),
    );
  const wrong = read(wrongIds);
  const right = new Set([...read(rightIds)].filter((word) => !wrong.has(word)));
  if (right.size + wrong.size === 0) throw new Refusal('没有需要保存的单词');
  const spellings = [...right].map(bothSpellings);
  if (known) return outcomeOf(pupil, known, spellings);

  const mastered = noteAnswers(
    pupil,
    'review',
    [...right, ...wrong].map((word) => [word.spelling, right.has(word)]),
  );
  const at = Date.now();
  const earlier = wordsReviewedOn(pupil, dateOf(at));
  const effort = {
    at,
    reviewed: [...right].map(({ spelling }) => spelling).filter((word) => !earlier.has(word)),
    right: right.size,
    wrong: wrong.size,
    mastered,
    ...(test && { test }),
  };
  addEffort(pupil, effort);
  return outcomeOf(pupil, effort, spellings);
}
