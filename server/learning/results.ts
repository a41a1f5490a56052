import type { AssessmentRecord, AssessmentResult } from '../../contract/records/learning.ts';
import { momentOf } from '../dates.ts';
import { Refusal } from '../http/handlers.ts';
import { clips, numberOf } from '../words/record.ts';
import { levels, stages, units, type Course, type Stage } from './course.ts';
import { findLesson, type Lesson } from './lessons.ts';
import { progressOf } from './progress.ts';
import { stemOf, wordOf, written, type Question } from './questions.ts';

/** The unit of a test, with its stage. The test of a stage has no unit. */
const placeOf = ({ place }: Lesson) => {
  const unit = units.get(place);
  return { unit, stage: unit?.stage ?? stages.get(place) };
};

export const namesOf = ({ library, name }: Course) => ({
  thesaurus_type_name: library.name,
  thesaurus_name: name,
});

function resultOf(stage: Stage, unitName: string, questions: Question[]): AssessmentResult {
  const answered = questions.filter(({ given }) => given);
  const right = answered.filter(({ given }) => given!.isRight).length;
  return {
    grade: answered.length ? Math.round((100 * right) / answered.length) : 0,
    word_count: new Set(answered.map(({ word }) => word)).size,
    total_count: answered.length,
    correct_count: right,
    wrong_count: answered.length - right,
    thesaurus_id: stage.course.id,
    ...namesOf(stage.course),
    stage_name: stage.name,
    unit_name: unitName,
    answers: answered.map((question) => {
      const { answer, isRight, seconds } = question.given!;
      const word = wordOf(question);
      const audio = clips({ spelling: question.word });
      return {
        word_id: numberOf(question.word),
        word: question.word,
        question_id: question.id,
        question_type: question.kind,
        stem: stemOf(question),
        definition: word?.definition ?? '',
        definitionChinese: word?.definitionChinese ?? '',
        sentence: word?.example ?? '',
        sentenceChinese: word?.exampleChinese ?? '',
        score: isRight ? 100 : 0,
        is_correct: isRight ? 1 : 0,
        user_answer: written(question, answer),
        standard_answer: written(question, question.answer),
        duration_seconds: seconds,
        audio: {
          wordAudioUrl: audio.word,
          definitionAudioUrl: audio.definition,
          sentenceAudioUrl: audio.sentence,
          partOfSpeechAudioUrl: audio.partOfSpeech,
        },
      };
    }),
  };
}

const levelMark = 'level-';
/** Levels have no tests. This id stands for the latest training of each of their words. */
export const attemptOfLevel = ({ id }: { id: number }) => `${levelMark}${id}`;

function resultOfLevel(pupil: number, id: string) {
  const level = levels.get(Number(id));
  if (!level) return undefined;
  const { trainingOf } = progressOf(pupil);
  const questions = level.words.flatMap((word) => trainingOf(level.unit, word)?.questions ?? []);
  return resultOf(
    level.unit.stage,
    level.unit.name,
    questions.map((question, index) => ({ ...question, id: index + 1 })),
  );
}

export function attemptResult(pupil: number, id: string) {
  if (id.startsWith(levelMark)) {
    const result = resultOfLevel(pupil, id.slice(levelMark.length));
    if (result) return result;
  }
  const lesson = findLesson(pupil, id);
  const { unit, stage } = placeOf(lesson);
  if (!stage || lesson.word) throw new Refusal('没有找到这次测试');
  return resultOf(stage, unit?.name ?? '', lesson.questions);
}

const groupOf = ({ level = 0 }: Course) =>
  ['综合组', '小学组', '初中组', '高中组'][level && (level < 5 ? 1 : level < 7 ? 2 : 3)]!;

/** The tests that a pupil has finished in a course, with the latest first or in the order of the course. */
export function testsOf(pupil: number, course: Course, order: string): AssessmentRecord[] {
  const tests = progressOf(pupil)
    .lessons.toReversed()
    .flatMap((lesson) => {
      const { unit, stage } = placeOf(lesson);
      return lesson.word || stage?.course !== course ? [] : { lesson, unit, stage };
    });
  const sorted =
    order === 'course_asc'
      ? tests.toSorted((one, other) => {
          const rank = ({ stage, unit }: (typeof tests)[number]) =>
            1000 * course.stages.indexOf(stage) + (unit ? stage.units.indexOf(unit) : 999);
          return rank(one) - rank(other);
        })
      : tests;
  return sorted.map(({ lesson, unit, stage }) => ({
    attempt_id: lesson.id,
    submitted_at: momentOf(lesson.done!),
    stage_name: stage.name,
    unit_name: unit?.name ?? '阶段测试',
    group_name: groupOf(course),
  }));
}
