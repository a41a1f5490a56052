import type { TestOutcome } from '../../contract/records/plan.ts';
import { Refusal } from '../http/handlers.ts';
import { masteredBy, note, wordBook } from '../notebook/notebook.ts';
import { KeptMap } from '../store/index.ts';
import { bothSpellings, wordBy } from '../words/record.ts';
import { drawWords, fromBook } from './book.ts';
import { addEffort } from './efforts.ts';
import { outcomeOf } from './outcome.ts';

/**
 * Each pupil's last review, until he draws the same words once more: the same one again is one whose reply was lost. He
 * may have drawn others since, and gone on with the old one all the same.
 */
const lastReviews = new KeptMap<number, { words: string; outcome: TestOutcome }>('last reviews');

const inOrder = (spellings: string[]) => spellings.toSorted().join();

export function drawReview(pupil: number, count: number, filter: Parameters<typeof drawWords>[2]) {
  const words = drawWords(pupil, count, filter);
  const last = (JSON.parse(lastReviews.get(pupil)?.words ?? '[]') as string[][]).flat();
  if (inOrder(last) === inOrder(words.map(({ spelling }) => spelling))) lastReviews.delete(pupil);
  return words.map(fromBook);
}

/** Takes down which words of his book a pupil has written right and wrong. Each counts once. */
export function review(pupil: number, rightIds: unknown, wrongIds: unknown): TestOutcome {
  const inBook = new Set(wordBook(pupil).map(({ word }) => word));
  const known = (ids: unknown) =>
    new Set(
      (Array.isArray(ids) ? ids : [])
        .flatMap((id) => wordBy(id) ?? [])
        .filter((word) => inBook.has(word.spelling)),
    );
  const wrong = known(wrongIds);
  const right = new Set([...known(rightIds)].filter((word) => !wrong.has(word)));
  if (right.size + wrong.size === 0) throw new Refusal('没有需要保存的单词');

  const words = JSON.stringify([right, wrong].map((list) => [...list].map(({ spelling }) => spelling)));
  const last = lastReviews.get(pupil);
  if (last?.words === words) return last.outcome;

  const before = masteredBy(pupil);
  for (const word of right) note(pupil, word.spelling, 'review', true);
  for (const word of wrong) note(pupil, word.spelling, 'review', false);
  const mastered = masteredBy(pupil) - before;
  const effort = { at: Date.now(), right: right.size, wrong: wrong.size, mastered };
  addEffort(pupil, effort);
  const outcome = outcomeOf(pupil, effort, [...right].map(bothSpellings));
  lastReviews.set(pupil, { words, outcome });
  return outcome;
}
