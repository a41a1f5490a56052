/*
 * Derives the state of stages, units, levels and words from a pupil's finished lessons and his
 * tallies of right answers. The lessons are read once when the progress is built, so one that is
 * finished later does not appear in it. They are first sorted into tests, by place, and trainings,
 * by unit and word, and the status functions and percentages draw on these collections.
 */
import type { StudyStatus, WordStatus } from '../../contract/records/learning.ts';
import { isMastered, tallies } from '../notebook/notebook.ts';
import type { Word } from '../words/index.ts';
import type { Course, Level, Stage, Unit } from './course.ts';
import { finishedLessons, type Lesson } from './lessons.ts';

/** A pupil's progress, calculated from his finished lessons. */
export function progressOf(pupil: number) {
  const lessons = finishedLessons(pupil);
  const tried = tallies(pupil);
  const tests = new Set(lessons.filter(({ word }) => !word).map(({ place }) => place));
  /** The latest training of each word, by unit. */
  const trainings = new Map<number, Map<string, Lesson>>();
  // The lessons come in the order of finishing, so a repeated training replaces the earlier one.
  for (const lesson of lessons) {
    if (!lesson.word) continue;
    const ofUnit = trainings.get(lesson.place) ?? new Map<string, Lesson>();
    trainings.set(lesson.place, ofUnit.set(lesson.word, lesson));
  }

  const trainingOf = (unit: Unit, { spelling }: Word) => trainings.get(unit.id)?.get(spelling);
  const trained = (unit: Unit, words = unit.words) => words.filter((word) => trainingOf(unit, word));
  // Trained is not yet learned: the pupil's tally for the spelling must also count as mastered. A
  // word without a tally is judged with zero tries.
  const isLearned = ({ spelling }: Word) => isMastered(tried.get(spelling) ?? { tries: 0, right: 0 });
  const learned = (unit: Unit) => trained(unit).filter(isLearned);

  const isTested = ({ id }: Unit | Stage) => tests.has(id);
  const hasBegun = (stage: Stage) => stage.units.some((unit) => trained(unit).length > 0);
  // A stage stays open once it has begun, even if the one before is untested. For the first stage
  // the index is -1, which gives undefined and leaves it open.
  const isOpen = (stage: Stage) => {
    const { stages } = stage.course;
    const before = stages[stages.indexOf(stage) - 1];
    return !before || isTested(before) || hasBegun(stage);
  };

  function ofStage(stage: Stage): StudyStatus {
    if (isTested(stage)) return 'completed';
    if (stage.units.every(isTested)) return 'ready_for_test';
    if (hasBegun(stage)) return 'in_progress';
    return isOpen(stage) ? 'not_started' : 'locked';
  }

  function ofUnit(unit: Unit): StudyStatus {
    if (isTested(unit)) return 'completed';
    const count = trained(unit).length;
    if (count === unit.words.length) return 'ready_for_test';
    if (count > 0) return 'in_progress';
    const { units } = unit.stage;
    const before = units[units.indexOf(unit) - 1];
    return isOpen(unit.stage) && (!before || isTested(before)) ? 'ready' : 'locked';
  }

  function ofLevel({ unit, words }: Level): StudyStatus {
    const count = trained(unit, words).length;
    if (count === words.length) return 'completed';
    return count > 0 ? 'in_progress' : 'not_started';
  }

  const ofWord = (unit: Unit, word: Word): WordStatus => {
    if (!trainingOf(unit, word)) return 'not_learned';
    return isLearned(word) ? 'learned' : 'in_progress';
  };

  /** The finished part of some units, in per cent. Every trained word and every test is a step. */
  function walked(units: Unit[]) {
    // Each unit's test adds one step. A unit of nine words has ten, so all words without the test
    // give 90, and rounding down keeps 100 for the complete walk.
    const steps = units.reduce((sum, { words }) => sum + words.length + 1, 0);
    const done = units.reduce((sum, unit) => sum + trained(unit).length + Number(isTested(unit)), 0);
    return Math.floor((100 * done) / steps);
  }

  /** The part of right answers among all answers about a unit, in per cent. */
  function correctRate({ id }: Unit) {
    // A unit's trainings and its test carry the same place, so both count. A stage's test does
    // not.
    const given = lessons
      .filter(({ place }) => place === id)
      .flatMap(({ questions }) => questions.map((question) => Number(question.given!.isRight)));
    return given.length ? Math.round((100 * given.reduce((sum, right) => sum + right, 0)) / given.length) : 0;
  }

  return {
    lessons,
    correctRate,
    ofStage,
    ofUnit,
    ofLevel,
    ofWord,
    trained,
    learned,
    trainingOf,
    isTested,
    walked,
    /** The number of different words that were learned in some courses. */
    learnedIn: (courses: readonly Course[]) =>
      new Set(courses.flatMap(({ stages }) => stages.flatMap(({ units }) => units.flatMap(learned)))).size,
  };
}
export type Progress = ReturnType<typeof progressOf>;
