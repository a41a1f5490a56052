/*
 * Checks how a pupil's letters fill the blanks of a word for a mask given as text, list, letter
 * count or not at all.
 */
import { expect, test } from 'vitest';
import type { CardQuestion } from '@contract/records/learning.ts';
import { answerRow } from './questions.ts';

const pieces = ['ba', 'by'].map((value, index) => ({ key: String(index), value }));

// The room counts the blanks of the mask, including those already filled. Without a mask the
// pieces 'ba' and 'by' make four blanks.
test.each<[mask: CardQuestion['payload']['extra']['mask'], found: string, row: string, room: number]>([
  ['_____', 'ap', 'ap___', 5],
  ['ap__e', 'pl', 'apple', 2],
  ['ap__e', 'p', 'app_e', 2],
  [['a', '', '_', 'l', 'e'], 'pp', 'apple', 2],
  [4, 'ap', 'ap__', 4],
  [' 5 ', '', '_____', 5],
  ['a b_', 'c', 'abc', 1],
  [undefined, 'by', 'by__', 4],
])('the blanks of %j take "%s" from the left: %s', (mask, found, row, room) => {
  const question: CardQuestion = {
    question_id: 1,
    question_type: 'syllable_spell',
    payload: { options: pieces, extra: { mask } },
  };
  const { cells, ...rest } = answerRow(question, found);
  expect([cells.join(''), rest.room]).toEqual([row, room]);
});
