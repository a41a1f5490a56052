import type { AnswerVerdict, SelfAssessment } from '../../contract/records/learning.ts';
import { takeRound } from '../dailyLimits.ts';
import { Refusal } from '../http/handlers.ts';
import { note } from '../notebook/notebook.ts';
import { shuffled } from '../random.ts';
import { keptMaps, newId } from '../store/index.ts';
import type { Word } from '../words/index.ts';
import type { Stage, Unit } from './course.ts';
import { isRight, seriesFor, testOf, written, type Question } from './questions.ts';

/** A series of questions: the training of a word, or a test. A pupil's progress is calculated from his lessons. */
export interface Lesson {
  id: number;
  /** The unit or stage, and in a training the word. */
  place: number;
  word?: string;
  begun: number;
  /** When the last question was answered. */
  done?: number;
  questions: Question[];
}

/** The lessons by pupil. */
const lessons = keptMaps<number, Lesson>('lessons');

/** The finished lessons, in the order in which they were finished. */
export const finishedLessons = (pupil: number) =>
  [...lessons(pupil).values()]
    .filter((lesson) => lesson.done)
    .toSorted((one, other) => one.done! - other.done! || one.id - other.id);

const day = 24 * 3600_000;

/** Begins a lesson. Unfinished lessons are deleted after a day. A newer one may still be open in another window. */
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

/** Judges an answer. If the app sends it again because the response was lost, it gets the first verdict. */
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

/** Whether pupils say that they know a word, by pupil and spelling. */
export const selfAssessments = keptMaps<string, { status: Recognition; at: number }>('self-assessments');
