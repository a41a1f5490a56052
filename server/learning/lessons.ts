import type { AnswerVerdict, SelfAssessment } from '../../contract/records/learning.ts';
import { takeRound } from '../dailyLimits.ts';
import { Refusal } from '../http/handlers.ts';
import { note } from '../notebook/notebook.ts';
import { shuffled } from '../random.ts';
import { keptMaps, newId } from '../store/index.ts';
import type { Word } from '../words/index.ts';
import type { Stage, Unit } from './course.ts';
import { isRight, seriesFor, testOf, written, type Question } from './questions.ts';

/** A run of questions: the training of a word, or a test. All that is known of a pupil's progress follows from his. */
export interface Lesson {
  id: number;
  /** Which word of which unit is trained, or which unit or stage is tested. */
  place: number;
  word?: string;
  begun: number;
  /** When the last question was answered. */
  done?: number;
  questions: Question[];
}

/** By pupil. */
const lessons = keptMaps<number, Lesson>('lessons');

/** In the order in which they were finished. */
export const finishedLessons = (pupil: number) =>
  [...lessons(pupil).values()]
    .filter((lesson) => lesson.done)
    .toSorted((one, other) => one.done! - other.done! || one.id - other.id);

const day = 24 * 3600_000;

/** Begins a lesson. Those that were left for long are forgotten; a younger one may be open in another window. */
function begin(pupil: number, lesson: Pick<Lesson, 'place' | 'word' | 'questions'>) {
  takeRound(pupil, 1);
  const own = lessons(pupil);
  const begun = Date.now();
  for (const one of own.values()) if (!one.done && one.begun < begun - day) own.delete(one.id);
  const id = newId('lessons');
  own.set(id, { id, begun, ...lesson });
  return own.get(id)!;
}

export const trainWord = (pupil: number, { id }: Unit, word: Word) =>
  begin(pupil, { place: id, word: word.spelling, questions: seriesFor(word) });

const longestTest = 20;

export const beginTest = (pupil: number, { id, words }: Unit | Stage) =>
  begin(pupil, { place: id, questions: testOf(shuffled(words).slice(0, longestTest)) });

export function findLesson(pupil: number, id: unknown) {
  const lesson = lessons(pupil).get(Number(id));
  if (!lesson) throw new Refusal('没有找到这次练习，请返回重新开始');
  return lesson;
}

const longestAnswer = 3600;

/** Judges an answer. One that comes again, because the reply was lost, gets the first verdict. */
export function answer(
  pupil: number,
  lesson: Lesson,
  sent: Record<'question_id' | 'user_answer' | 'duration_seconds', unknown>,
): AnswerVerdict {
  const question = lesson.questions.find(({ id }) => id === Number(sent.question_id));
  if (!question) throw new Refusal('没有找到这道题，请返回重新开始');
  if (!question.given) {
    const text = String(sent.user_answer ?? '').slice(0, 100);
    const right = isRight(question, text);
    const seconds = Math.round(Math.min(longestAnswer, Math.max(0, Number(sent.duration_seconds) || 0)));
    question.given = { answer: text, isRight: right, seconds };
    if (lesson.questions.every(({ given }) => given)) lesson.done = Date.now();
    lessons(pupil).set(lesson.id, lesson);
    note(pupil, question.word, 'course', right);
  }
  return {
    is_correct: question.given.isRight ? 1 : 0,
    is_finished: lesson.done ? 1 : 0,
    ...(lesson.word && !question.given.isRight && { standard_answer: written(question, question.answer) }),
  };
}

type Recognition = SelfAssessment['items'][number]['recognition_status'];

/** Whether pupils say that they know a word, by its spelling. */
export const selfAssessments = keptMaps<string, { status: Recognition; at: number }>('self-assessments');
