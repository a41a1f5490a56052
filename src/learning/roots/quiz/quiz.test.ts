/*
 * Checks the generated questions and the quiz state against the real word tables. The first tests
 * run over the words of the pairs and look at the shape of their questions and at the wrong
 * answers. The later ones drive useQuiz as a pupil would: put work into it, call next to submit,
 * call next again to go on.
 */
import { expect, test, vi } from 'vitest';
import { pictures } from '../pictures.ts';
import { pairs, pairWords, wordsOf } from '../roots.ts';
import { unitQuestions, wordQuestions, type RootDrillQuestion } from './questions.ts';
import { joined, useQuiz, type MatchLink } from './useQuiz.ts';

const everyWord = pairs.flatMap(({ latin, greek }) =>
  [latin, greek].flatMap((root) => wordsOf(root).map((word) => ({ word, root }))),
);

test('every word has five questions, each with four different answers of which one is right', () => {
  for (const { word, root } of everyWord) {
    const questions = wordQuestions(word, root);
    // The order counts as well: the picture question must stay last, because it is fetched with
    // at(-1) further down.
    expect(questions.map(({ type }) => type)).toEqual([
      '词义单选题',
      '词根拆分题',
      '语境词义题',
      '例句理解题',
      '看图识词',
    ]);
    // A question carries its choices in options or in imgOptions, so whichever is present is
    // checked.
    for (const { options, imgOptions, correctIndex } of questions) {
      const choices = options ?? imgOptions!;
      // The Set drops duplicates, so two equal choices leave 3 instead of 4. The message names the
      // word and its choices.
      expect(new Set(choices).size, `${word.word}: ${choices.join()}`).toBe(4);
      // An index outside the list would give undefined and fail here.
      expect(choices[correctIndex]).toBeTruthy();
    }
    const drawn = questions.at(-1)!;
    expect(drawn.imgOptions![drawn.correctIndex]).toBe(word.word);
    // Comparing the filtered names with an empty list makes a failure show which pictures are
    // missing.
    expect(drawn.imgOptions!.filter((name) => !pictures[name])).toEqual([]);
  }
});

test('wrong answers come from words whose root is another number', () => {
  const { latin, greek } = pairs[0]!;
  const monocycle = wordsOf(greek).at(-1)!; // means the same as "unicycle"
  const drawn = wordQuestions(monocycle, greek).at(-1)!.imgOptions!;
  const related = pairWords({ latin, greek }).map(({ word }) => word);
  // Related words cover both roots of the pair, so "unicycle" as a wrong answer would be a second
  // right one. Only the right answer itself may remain.
  expect(drawn.filter((name) => related.includes(name))).toEqual(['monocycle']);
});

const [text, , matching] = unitQuestions as [RootDrillQuestion, RootDrillQuestion, RootDrillQuestion];
/**
 * The capital letter makes the case below prove that the expected answer is lowercased too, not
 * only the typed one.
 */
const typing: RootDrillQuestion = { ...text, type: '拼写填空', answer: 'Uniform' };
/**
 * Each pair is two digits, left index then right index: "30" gives { l: 3, r: 0 }. Indexes above 9
 * can't be written this way.
 */
const link = (pairs: string): MatchLink[] =>
  pairs.split(' ').map((pair) => ({ l: Number(pair[0]), r: Number(pair[1]) }));

// The matching cases show that the second number counts the lines drawn, not the items: four right
// lines give 4/4 and are still wrong, because the question has five items on the left. Right items
// may be shared, as 00 and 30 do.
test.each([
  ['nothing chosen', text, {}, '未选择答案', false],
  ['the right option', text, { chosen: 1 }, 'B 单一、统一', true],
  ['a wrong option', text, { chosen: 0 }, 'A 否定', false],
  ['all items joined', matching, { links: link('00 11 22 30 41') }, '正确连线 5/5', true],
  ['one item left', matching, { links: link('00 11 22 30') }, '正确连线 4/4', false],
  ['one line wrong', matching, { links: link('00 11 22 30 42') }, '正确连线 4/5', false],
  ['no line', matching, {}, '正确连线 0/0', false],
  ['a word in other letters', typing, { typed: ' uniForm ' }, 'uniform', true],
  ['nothing typed', typing, { typed: ' ' }, '未填写', false],
])('judging %s', (_, question, work, userAns, correct) => {
  const quiz = useQuiz([question]);
  // Merging keeps the defaults for fields a case leaves out, so an empty object means untouched
  // work.
  Object.assign(quiz.work, work);
  // One call only submits. The index stays at 0, so quiz.answer still shows this question's
  // answer.
  quiz.next();
  expect(quiz.answer).toEqual({ questionIndex: 0, userAns, rightAns: question.answer, correct });
});

test('joining an item again moves its line', () => {
  expect(joined(link('00 11'), { l: 0, r: 2 })).toEqual(link('11 02'));
});

// These two rows sit on either side of the pass mark of 3.
test.each([
  [3, true],
  [2, false],
])('%i right answers out of five: mastered is %s', (right, isMaster) => {
  const finish = vi.fn<(isMaster: boolean) => void>();
  const quiz = useQuiz(
    Array.from({ length: 5 }, () => text),
    finish,
  );
  for (let round = 0; round < 5; round++) {
    // Must be set in every round, because going on resets the work. With 3 right answers, rounds 0
    // to 2 choose the right option and rounds 3 and 4 the wrong one.
    quiz.work.chosen = round < right ? 1 : 0;
    quiz.next();
    // Holds in the last round too: submitting the fifth answer doesn't finish the quiz, only the
    // call after it does.
    expect(finish).not.toHaveBeenCalled();
    quiz.next();
  }
  // Comparing the whole call list also proves that finish ran exactly once.
  expect(finish.mock.calls).toEqual([[isMaster]]);
  expect([quiz.allFinish, quiz.score, quiz.isMaster]).toEqual([true, right, isMaster]);
  quiz.restart();
  expect([quiz.allFinish, quiz.index, quiz.score, quiz.work.chosen]).toEqual([false, 0, 0, -1]);
});
