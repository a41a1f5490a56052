import type { Subject } from '../assessment/subjects.ts';
import { wordsOf } from './language.ts';
import { markReply } from './replies.ts';
import { isSaid, stem, stemsOf } from './wording.ts';

const figures = {
  keyWords: { points: 60, share: 3 / 4 },
  others: { points: 40, most: 6 },
  /** The highest mark for a talk that never names its subject. */
  beside: 25,
  /** The full mark needs this share of the reference answer's length, because a single sentence is not a talk. */
  length: 0.6,
};

/** How much of a good answer's content was said, from 0 to 100. */
export function markContent(said: string[], subject: Subject) {
  const { keyWords, answer, more, question, names } = subject;
  if (question) return markReply(said, question, subject);

  const { keyWords: key, others } = figures;
  const share = keyWords.filter((word) => isSaid(word, said)).length / Math.max(1, keyWords.length);
  const keyStems = new Set(keyWords.flatMap(wordsOf).map(stem));
  const restOf = (words: string[]) => [...stemsOf(words)].filter((word) => !keyStems.has(word));
  const wanted = new Set(restOf([answer, ...more].flatMap(wordsOf)));
  const count = Math.min(others.most, restOf(wordsOf(answer)).length);
  const found = restOf(said).filter((word) => wanted.has(word)).length;
  const mark =
    key.points * Math.min(1, keyWords.length > 0 ? share / key.share : 1) +
    others.points * (count > 0 ? Math.min(1, found / count) : 1);
  if (!names) return mark;

  const length = said.length / wordsOf(answer).length / figures.length;
  const most = names.some((name) => isSaid(name, said)) ? 100 : figures.beside;
  return Math.min(mark, most, 100 * length ** 2);
}
