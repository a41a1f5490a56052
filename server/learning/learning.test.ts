/*
 * Plays whole study sessions against a test server and compares what a pupil gets back: unlocked
 * units, results, tasks, cards and repeated answers. Requests go through a helper bound to a phone
 * number, which looks up the right answers in the word bank and checks each verdict. The question
 * builder and the course tree are tested directly, without requests. The tests share one store and
 * reuse phone numbers, so their order matters: the restart test needs the course that the first
 * test completes.
 */
import { describe, expect, test, vi } from 'vitest';
import type { RequestOf } from '../../contract/index.ts';
import type { CardQuestion, CardQuestionKind, QuestionSeries } from '../../contract/records/learning.ts';
import { tryAreas } from '../http/testing.ts';
import { wordBook } from '../notebook/notebook.ts';
import { planArea } from '../plans/handlers.ts';
import { findWord, words } from '../words/index.ts';
import { numberOf } from '../words/record.ts';
import { allCourses, courses, units } from './course.ts';
import { layDemoLessons } from './demo.ts';
import { learningArea } from './handlers.ts';
import { isRight, seriesFor, testOf, written } from './questions.ts';

const server = tryAreas(learningArea, planArea);

/** The animals of the first level: one stage of two units. */
const animals = numberOf('topic-animals/1');

/**
 * The right answer, which the app does not know. It is found in the word bank, by the text or the clip of the question.
 */
function answerTo({ question_type, payload: { stem, options = [], extra } }: CardQuestion) {
  // Takes the file name out of the clip's address: a path ending in /cat.mp3 gives cat. A cn_to_en
  // question has no clip, so its word is found by the Chinese stem.
  const heard = /([^/]+)\.mp3$/.exec(extra.audio_url ?? '')?.[1];
  const word = findWord(heard ?? '') ?? words.find(({ chinese }) => chinese === stem)!;
  const keyOf = (text: string) => options.find(({ value }) => value === text)!.key;
  if (question_type === 'en_to_cn') return keyOf(word.chinese);
  if (question_type === 'cn_to_en' || question_type === 'listen_select') return keyOf(word.spelling);
  // Spelling questions want only the letters under the blanks. For cat with the mask c_t this
  // gives a, and with ___ the whole word.
  const mask = String(extra.mask);
  return [...word.spelling].filter((_, index) => mask[index] === '_').join('');
}

function pupil(phone: string) {
  const { id, send, ask } = server.pupil(phone);

  /** Answers all questions. Those at the given indexes get a wrong answer. */
  async function solve({ session_id, questions }: QuestionSeries, wrong: number[] = []) {
    for (const [index, question] of questions.entries()) {
      const isWrong = wrong.includes(index);
      // No option has the key zz, since keys are single letters from A on. A spelling question
      // compares it with the missing letters.
      const verdict = await ask('submitCardTrainingAnswer', {
        session_id,
        question_id: question.question_id,
        user_answer: isWrong ? 'zz' : answerTo(question),
        duration_seconds: 3,
      });
      expect(verdict, JSON.stringify(question)).toMatchObject({
        is_correct: isWrong ? 0 : 1,
        is_finished: index === questions.length - 1 ? 1 : 0,
      });
    }
  }
  const train = async (unit_id: number, word: string) =>
    solve(await ask('startCardTraining', { unit_id, word_id: numberOf(word) }));
  const test = (assessment_id: number) => ask('startAssessment', { assessment_id });
  // Flattens the tree into one list, each stage followed by its units. For the animals this is the
  // stage, the first unit, the second unit.
  const statuses = async () => {
    const { stages } = await ask('courseTree', { thesaurus_id: animals });
    return stages
      .flatMap(({ progress, units: own }) => [progress, ...own.map((unit) => unit.progress)])
      .map(({ status }) => status);
  };
  return { id, ask, send, solve, train, test, statuses };
}

test('a pupil who finishes a unit, from its first word to its test, opens the next one for himself only', async () => {
  const { ask, send, train, test: begin, solve, statuses } = pupil('13900000001');
  const [first, second] = courses.get(animals)!.stages[0]!.units;
  // The first stage has none before it and is open, so its first unit is ready. The second unit
  // waits for the test of the first.
  expect(await statuses()).toEqual(['not_started', 'ready', 'locked']);

  const [word, ...others] = first!.words.map(({ spelling }) => spelling);
  await train(first!.id, word!);
  expect(await statuses()).toEqual(['in_progress', 'in_progress', 'locked']);
  expect((await send('startAssessment', { assessment_id: first!.id })).msg).toContain(`${others.length} 个`);

  for (const one of others) await train(first!.id, one);
  expect(await statuses()).toEqual(['in_progress', 'ready_for_test', 'locked']);
  const { levels } = await ask('unitDetail', { unit_id: first!.id });
  expect(levels.map(({ progress }) => progress.status)).toEqual(['completed', 'completed']);
  // A finished level has a result of its own, though no test was begun for it. The first level
  // holds five of the unit's nine words.
  const ofLevel = await ask('assessmentResult', { attempt_id: levels[0]!.quiz!.latest_attempt_id });
  expect([ofLevel.grade, ofLevel.word_count]).toEqual([100, 5]);

  const quiz = await begin(first!.id);
  expect(quiz.questions).toHaveLength(first!.words.length);
  // One mistake does not keep the unit from being completed, because a test counts once all its
  // questions are answered. Eight of nine right gives 88.9, which is rounded to the grade 89.
  await solve(quiz, [0]);
  expect(await statuses()).toEqual(['in_progress', 'completed', 'ready']);
  const result = await ask('assessmentResult', { attempt_id: quiz.attempt_id });
  expect(result).toMatchObject({ grade: 89, total_count: 9, wrong_count: 1, unit_name: first!.name });
  expect(result.answers.map(({ is_correct }) => is_correct)).toEqual([0, 1, 1, 1, 1, 1, 1, 1, 1]);
  expect(result.answers.slice(1).every((one) => one.user_answer === one.standard_answer)).toBe(true);

  expect((await send('startAssessment', { assessment_id: first!.stage.id })).msg).toContain('未解锁');
  for (const { spelling } of second!.words) await train(second!.id, spelling);
  await solve(await begin(second!.id));
  expect(await statuses()).toEqual(['ready_for_test', 'completed', 'completed']);
  await solve(await begin(first!.stage.id));
  expect(await statuses()).toEqual(['completed', 'completed', 'completed']);

  const history = (sort_by: 'time_desc' | 'course_asc') =>
    ask('assessmentList', { thesaurus_id: animals, page: 1, limit: 20, sort_by });
  expect((await history('time_desc')).list.map((one) => one.unit_name)).toEqual([
    '阶段测试',
    '动物 2',
    '动物 1',
  ]);
  expect((await history('course_asc')).list[0]!.unit_name).toBe('动物 1');
  expect(wordBook(pupil('13900000001').id).map((one) => one.word)).toContain(word);

  expect(await pupil('13900000003').statuses()).toEqual(['not_started', 'ready', 'locked']);
});

test('a repeated answer keeps its first verdict, and a lesson belongs to its pupil', async () => {
  const { ask } = pupil('13900000004');
  const unit_id = courses.get(animals)!.stages[0]!.units[0]!.id;
  const { session_id, questions } = await ask('startCardTraining', { unit_id, word_id: numberOf('cat') });
  const answer = { session_id, question_id: questions[0]!.question_id, duration_seconds: 1 };
  const right = answerTo(questions[0]!);
  // The first question of a series has options: the choosing kinds come first, and at most three
  // of the five places go to spelling, so two or more are left for them.
  const { options } = questions[0]!.payload;
  expect(await ask('submitCardTrainingAnswer', { ...answer, user_answer: 'nothing' })).toMatchObject({
    is_correct: 0,
    standard_answer: options!.find(({ key }) => key === right)!.value,
  });
  // The verdict is stored with the first answer and not judged again, so even the right key now
  // brings back 0.
  expect((await ask('submitCardTrainingAnswer', { ...answer, user_answer: right })).is_correct).toBe(0);
  const foreign = await pupil('13900000003').send('submitCardTrainingAnswer', {
    ...answer,
    user_answer: right,
  });
  expect(foreign.code).toBe(400);
});

test('a list of self-assessments is stored completely or refused', async () => {
  const { send } = pupil('13900000004');
  const assess = async (items: unknown) =>
    (await send('saveSelfAssessment', { items } as RequestOf<'saveSelfAssessment'>)).code;
  const good = { word_id: numberOf('cat'), recognition_status: 'known' };
  expect(await assess([good])).toBe(200);
  // Each bad item follows a good one, so checking the first item alone would not be enough to
  // refuse the list.
  for (const bad of [null, { ...good, recognition_status: 'perhaps' }, { ...good, word_id: 0 }])
    expect(await assess([good, bad])).toBe(400);
});

test('the last study is the word that was finished last, also within one course', async () => {
  const { ask, train } = pupil('13900000006');
  const unitOf = (id: string) => courses.get(numberOf(id))!.stages[0]!.units[0]!;
  expect((await ask('thesaurusCategories', {})).last_study).toBeNull();
  await train(unitOf('topic-animals/1').id, 'dog');
  await train(unitOf('orlent/1').id, 'fish');
  // This training is begun but never answered. It has no finishing time and must not replace fish
  // as the last study.
  await ask('startCardTraining', { unit_id: unitOf('orlent/1').id, word_id: numberOf('horse') });
  expect((await ask('thesaurusCategories', {})).last_study).toMatchObject({
    word: 'fish',
    category_name: '竞赛词库',
  });
  expect((await ask('courseTree', { thesaurus_id: animals })).last_study).toMatchObject({ word: 'dog' });
});

test("a card shows the word's place, its unit and its star", async () => {
  const { ask } = pupil('13900000004');
  const word_id = numberOf('cat');
  const unit = courses.get(animals)!.stages[0]!.units[0]!;
  await ask('favoriteWord', { user_id: 0, word_id, thesaurus_id: animals });
  const card = await ask('getWordDetail', { word_id, unit_id: unit.id });
  expect(card).toMatchObject({
    wordId: word_id,
    word: 'cat',
    phoneticSymbols: ['/k/', '/æ/', '/t/'],
    thesaurus_name: '一级',
    unit_name: unit.name,
    isFavorite: true,
  });
  expect(card.unitWords).toHaveLength(unit.words.length);
  const whole = await ask('levelWordCards', { level_id: animals, page: 1, limit: 100 });
  expect(whole.wordCards).toHaveLength(17);
  // With four cards a page, page 2 covers words five to eight of nine and is therefore full.
  expect((await ask('unitWordCards', { unit_id: unit.id, pageNum: 2, pageSize: 4 })).wordCards).toHaveLength(
    4,
  );
});

test("the demo pupils' tasks show the progress, and which task is late", async () => {
  layDemoLessons();
  const { ask } = pupil('13900000002');
  const { list } = await ask('myTasks', { user_id: 0 });
  expect(list.map(({ status }) => status)).toEqual(['in_progress', 'not_started', 'completed']);
  expect(await ask('taskDetail', { assignment_id: 72 })).toMatchObject({
    finished_unit: 0,
    overall_progress: 0,
  });
  expect(await ask('taskDetail', {}), 'the latest one that is past').toMatchObject({
    id: 70,
    finished_unit: 1,
    overall_progress: 100,
  });
  const [late] = (await pupil('13900000005').ask('myTasks', { user_id: 0 })).list;
  expect(late!.status).toBe('overdue');
  expect(await pupil('13900000003').ask('taskDetail', {})).toBeNull();

  // Moves the clock on by 30 days, so that the task in progress becomes late. Only Date is
  // replaced: real timers go on running, and an awaited request can't get stuck on a faked one.
  vi.useFakeTimers({ now: Date.now() + 30 * 24 * 3600_000, toFake: ['Date'] });
  expect((await ask('myTasks', { user_id: 0 })).list[0]!.status).toBe('overdue');
  vi.useRealTimers();
});

test('a restart loses nothing', async () => {
  const { ask } = pupil('13900000001');
  const before = await ask('courseTree', { thesaurus_id: animals });
  expect(before.stages[0]!.progress.status).toBe('completed');
  // The store has to finish saving before its module is dropped. The fresh modules share no memory
  // with the old ones and can only know what was stored.
  await (await import('../store/index.ts')).saved();
  // Empties the module cache, so the imports below run the code anew. The names imported at the
  // top keep pointing to the old modules, and the following tests go on using those.
  vi.resetModules();
  const [{ tryAreas: begin }, { learningArea: area }] = await Promise.all([
    import('../http/testing.ts'),
    import('./handlers.ts'),
  ]);
  const later = begin(area).pupil('13900000001');
  expect(await later.ask('courseTree', { thesaurus_id: animals })).toEqual(before);
});

describe('questions', () => {
  // Takes each seventh word of the bank and all words of level 1. The name _ stands for the word
  // here, not for an unused value.
  const sample = words.filter((_, index) => index % 7 === 0 || _.level === 1);

  test('each has one right answer, and no other option has the same meaning or sound', () => {
    const met = new Set<CardQuestionKind>();
    for (const word of sample) {
      const series = seriesFor(word);
      expect(new Set(series.map(({ kind }) => kind)).size).toBe(series.length);
      for (const question of series) {
        met.add(question.kind);
        expect(isRight(question, question.answer)).toBe(true);
        // The added q makes the spelling longer than the right one, so it stays wrong even for a
        // word that reads the same backwards: eye becomes eyeq.
        const wrong = question.mask
          ? [...question.answer].toReversed().join('') + 'q'
          : question.options!.find(({ key }) => key !== question.answer)!.key;
        for (const answer of [wrong, '']) expect(isRight(question, answer)).toBe(false);
        const texts = (question.options ?? []).map(({ value }) => value);
        if (question.mask) {
          expect(written(question, question.answer)).toBe(word.spelling);
          if (texts.length > 0) expect(texts.join('')).not.toBe(word.spelling);
        } else expect(new Set(texts).size).toBe(4);
      }
    }
    // All seven kinds must have come up, otherwise the checks above would have passed without
    // touching some of them.
    expect(met.size).toBe(7);
  });

  test('a test asks for every word once, with changing kinds of questions', () => {
    // Takes a unit of ten words or more, so that two draws hardly ever match: ten words alone have
    // 3,628,800 orders.
    const { words: all } = [...units.values()].find((unit) => unit.words.length > 9)!;
    const asked = () => testOf(all).map(({ word, kind }) => `${word} ${kind}`);
    expect(new Set(testOf(all).map(({ word }) => word)).size).toBe(all.length);
    expect(asked()).not.toEqual(asked());
  });
});

test('every course can be learned: its levels contain all its words, and all ids are unique', () => {
  const stages = allCourses.flatMap((course) => course.stages);
  const own = stages.flatMap((stage) => stage.units);
  const levels = own.flatMap((unit) => unit.levels);
  // Ids must differ across courses, stages, units and levels together, because a lesson stores
  // just a number as its place, and a test is assigned to a unit or stage by that number alone.
  const ids = [...allCourses, ...stages, ...own, ...levels].map(({ id }) => id);
  expect(new Set(ids).size).toBe(ids.length);
  const wordsOf = (list: { words: unknown[] }[]) => list.flatMap((one) => one.words);
  for (const course of allCourses) {
    const found = wordsOf(levels.filter(({ unit }) => unit.stage.course === course));
    // Length and set belong together: the set finds missing or foreign words, the length finds a
    // word that lies in two levels.
    expect(found).toHaveLength(course.words.length);
    expect(new Set(found)).toEqual(new Set(course.words));
  }
});
