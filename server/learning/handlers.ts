/*
 * Answers the app's requests about the vocabulary course. The handlers turn ids into nodes of the
 * course tree or into words, combine them with the pupil's progress, and leave the shape of most
 * records to helpers. Trainings and tests follow one path: a start handler creates a lesson and
 * returns its id with the questions, and the answers then come back with this id as `session_id`.
 * Ids that lead nowhere mostly end in a `Refusal`, whose text the pupil can read.
 */
import { array, nullish, object, picklist } from 'valibot';
import type { CourseTree } from '../../contract/records/learning.ts';
import { read, text } from '../http/body.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { pageOf } from '../http/query.ts';
import { findLibrary } from '../library/libraries.ts';
import type { Word } from '../words/index.ts';
import { wordBy } from '../words/record.ts';
import { listedWord, wordCard } from './cards.ts';
import {
  allCourses,
  categories,
  courses,
  coursesOf,
  levels,
  stages,
  units,
  type Category,
  type Course,
  type Unit,
} from './course.ts';
import { answer, beginTest, findLesson, selfAssessments, trainWord, type Lesson } from './lessons.ts';
import { progressOf } from './progress.ts';
import { asked } from './questions.ts';
import { bookOf, countOf, coverOf, groupRecord, lastStudy, stageRecord, wordsOf } from './records.ts';
import { attemptOfLevel, attemptResult, namesOf, testsOf } from './results.ts';
import { taskDetail, tasksOf } from './tasks.ts';

/**
 * Ids may arrive as text or as numbers, and the maps have number keys, hence `Number`. A missing
 * id becomes NaN or 0 and is refused unless a node has that id.
 */
function find<Item>(items: ReadonlyMap<number, Item>, id: unknown): Item {
  const item = items.get(Number(id));
  if (!item) throw new Refusal('没有找到这部分课程，请返回重试');
  return item;
}

function findTheWord(id: unknown) {
  const word = wordBy(id);
  if (!word) throw new Refusal('没有找到这个单词');
  return word;
}

const unitsOf = (course: Course) => course.stages.flatMap((stage) => stage.units);

/** The words of a level, a unit or a whole course, each with the unit in which it is learned. */
function rowOf(id: unknown) {
  // One id can mean a level, a unit or a course, and they are tried in this order. A level yields
  // its own words with its parent unit, a course the words of all its units. An unknown id gives
  // no rows, and callers decide whether that is an error.
  const level = levels.get(Number(id));
  const unit = level?.unit ?? units.get(Number(id));
  const course = courses.get(Number(id));
  const places = unit ? [unit] : course ? unitsOf(course) : [];
  const rows = places.flatMap((one) => (level?.words ?? one.words).map((word) => ({ unit: one, word })));
  return { level, rows };
}

/**
 * The unit in which a pupil learns a word. A word that is in none of the given lists is learned in the organiser's
 * library.
 */
function unitOf(word: Word, ...ids: unknown[]): Unit {
  // The given ids come first, so the unit from which the pupil came wins. The last id is the
  // fallback: a word of level 3 takes the library's third course. It is computed before the loop
  // starts, so that course has to exist even if an earlier id fits.
  for (const id of [...ids, coursesOf(findLibrary('orlent')!)[word.level - 1]!.id]) {
    const row = rowOf(id).rows.find((one) => one.word === word);
    if (row) return row.unit;
  }
  throw new Refusal('没有找到这个单词所在的单元');
}

const findCategory = (code: string): Category => {
  const category = categories.find((one) => one.code === code);
  if (!category) throw new Refusal('没有找到这个分类');
  return category;
};

const selfAssessment = object({
  word_id: text,
  recognition_status: picklist(['known', 'unknown', 'unsure']),
});

const series = (lesson: Lesson) => ({
  session_id: lesson.id,
  questions: lesson.questions.map(asked),
});

/** The vocabulary course: its words, a pupil's progress, and his trainings and tests. */
export const learningArea: Area = {
  users: {
    thesaurusCategories(_, { info }) {
      const progress = progressOf(info.id);
      return {
        list: categories.map(({ code, name, emblem, libraries }, index) => {
          const own = libraries.flatMap(coursesOf);
          // If the emblem is not a known word, the cover is chosen from all words of the category.
          const sign = wordBy(emblem);
          return {
            category_code: code,
            category_name: name,
            image_url: coverOf(sign ? [sign] : wordsOf(own), code),
            thesaurus_count: libraries.length,
            sort_no: index + 1,
            progress: countOf(own, progress),
          };
        }),
        last_study: lastStudy(progress),
      };
    },
    thesaurusGroups({ category_code }, { info }) {
      const progress = progressOf(info.id);
      return {
        list: findCategory(category_code).libraries.map((library) => groupRecord(library, progress)),
      };
    },
    thesaurusList({ category_code, thesaurus_type_code }) {
      // An unknown category is refused, but an unknown library in it gives an empty list.
      const library = findCategory(category_code).libraries.find(({ id }) => id === thesaurus_type_code);
      return {
        list: (library ? coursesOf(library) : []).map(({ id, name }) => ({
          thesaurus_id: id,
          thesaurus_name: name,
        })),
      };
    },
    courseTree({ thesaurus_id, package_id }, { info }): CourseTree {
      // `||` rather than `??`, because a missing parameter of a GET request is empty text and must
      // also lead to `package_id`.
      const course = find(courses, thesaurus_id || package_id);
      const progress = progressOf(info.id);
      return {
        thesaurus_id: course.id,
        ...namesOf(course),
        last_study: lastStudy(progress, course),
        stages: course.stages.map((stage) => stageRecord(stage, progress)),
      };
    },
    unitDetail({ unit_id }, { info }) {
      // A course id is accepted here and gets an empty detail instead of a refusal.
      if (courses.has(Number(unit_id))) return { level_count: 0, word_count: 0, levels: [] };
      const unit = find(units, unit_id);
      const progress = progressOf(info.id);
      return {
        level_count: unit.levels.length,
        word_count: unit.words.length,
        levels: unit.levels.map((level) => {
          const status = progress.ofLevel(level);
          return {
            id: level.id,
            level_no: level.number,
            level_name: level.name,
            word_count: level.words.length,
            progress: {
              status,
              trained_word_count: progress.trained(unit, level.words).length,
              training_word_count: level.words.length,
            },
            ...(status === 'completed' && { quiz: { latest_attempt_id: attemptOfLevel(level) } }),
          };
        }),
        quiz: { assessment_id: unit.id },
      };
    },

    unitWordCards({ unit_id, ...page }, { info }) {
      // `page` holds just the parameters that were sent, which lets `pageOf` see which of the
      // possible names is in use. The totals count all rows, not those of the page.
      const { rows } = rowOf(unit_id);
      const wordCards = pageOf(rows, page).map(listedWord(info.id, progressOf(info.id)));
      return { wordCards, total: rows.length, count: rows.length };
    },
    levelWordCards({ level_id, ...page }, { info }) {
      const { level, rows } = rowOf(level_id);
      // Units and courses are accepted as well as levels, so `level` may be missing below; then
      // the given id is returned as the unit and the number is 1.
      if (rows.length === 0) throw new Refusal('没有找到这个关卡，请返回重试');
      return {
        wordCards: pageOf(rows, page).map(listedWord(info.id, progressOf(info.id))),
        word_count: rows.length,
        total: rows.length,
        unit_id: level?.unit.id ?? Number(level_id),
        level_no: level?.number ?? 1,
      };
    },
    getWordDetail({ word_id, unit_id, thesaurus_id }, { info }) {
      const word = findTheWord(word_id);
      return wordCard(info.id, word, unitOf(word, unit_id, thesaurus_id));
    },
    saveSelfAssessment(sent, { info }) {
      const { items } = read(sent, { items: nullish(array(selfAssessment), []) });
      // All words are looked up before the first is saved, so one unknown id refuses the request
      // without storing half of it. A later assessment of the same word replaces the earlier one.
      const assessed = items.map(({ word_id, ...one }) => ({ ...one, word: findTheWord(word_id) }));
      for (const { word, recognition_status: status } of assessed)
        selfAssessments(info.id).set(word.spelling, { status, at: Date.now() });
      return null;
    },

    startCardTraining({ unit_id, word_id }, { info }) {
      const word = findTheWord(word_id);
      return { ...series(trainWord(info.id, unitOf(word, unit_id), word)), no_audio: false };
    },
    submitCardTrainingAnswer: (sent, { info }) => answer(info.id, findLesson(info.id, sent.session_id), sent),

    startAssessment({ assessment_id }, { info }) {
      // The id may belong to a unit or a stage. Units are tried first, and an id that fits neither
      // is refused.
      const place = units.get(Number(assessment_id)) ?? find(stages, assessment_id);
      // These functions are taken off the progress object, so they must work without `this`.
      const { ofStage, trained, isTested } = progressOf(info.id);
      // Only stages have `units`, which tells the two apart. A stage must be ready for its test or
      // completed. A unit needs all its words trained, unless it was tested before, so tests can
      // be repeated.
      if ('units' in place) {
        if (!['completed', 'ready_for_test'].includes(ofStage(place)))
          throw new Refusal('训练还未解锁，完成本课学习后再来挑战吧！');
      } else if (!isTested(place) && trained(place).length < place.words.length) {
        // With 10 words of which 7 are trained, the pupil reads that 3 are left.
        const left = place.words.length - trained(place).length;
        throw new Refusal(`还有 ${left} 个单词没有训练，学完再来测试吧！`);
      }
      const lesson = beginTest(info.id, place);
      return { attempt_id: lesson.id, ...series(lesson) };
    },
    submitAssessmentAnswer: (sent, { info }) => answer(info.id, findLesson(info.id, sent.session_id), sent),
    assessmentResult: ({ attempt_id }, { info }) => attemptResult(info.id, attempt_id),
    assessmentList({ thesaurus_id, sort_by, ...page }, { info }) {
      const course = find(courses, thesaurus_id);
      return { list: pageOf(testsOf(info.id, course, sort_by), page), ...namesOf(course) };
    },

    myTasks: (_, { info }) => ({ list: tasksOf(info.id) }),
    taskDetail: ({ assignment_id }, { info }) => taskDetail(info.id, assignment_id),

    getBookList(asked) {
      // Courses without a level count as level 9 and drop out, which leaves levels 1 to 4. `total`
      // is taken before paging.
      const books = allCourses.filter(({ level = 9 }) => level < 5);
      return { list: pageOf(books, asked).map(bookOf), total: books.length };
    },
    getCikuList: ({ subTypeCategory }) => {
      // An unknown library gives an empty list here, not a refusal.
      const library = findLibrary(subTypeCategory);
      return (library ? coursesOf(library) : []).map((course) => ({
        productId: course.id,
        productName: bookOf(course).name,
        subImgUrl: coverOf(course.words, course.id),
      }));
    },
  },
};
