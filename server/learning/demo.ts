/*
 * Gives two demo pupils some progress by answering real lessons in their name, so the records
 * arise as they do for others. One completes the units of the bag's course with their tests and
 * starts on the animals; the other has just begun there.
 */
import { demoAccount } from '../accounts/demo.ts';
import type { Unit } from './course.ts';
import { answer, beginTest, trainWord, type Lesson } from './lessons.ts';
import { animals, bag, courseOf, start, unitsOf } from './tasks.ts';

/** Every sixth answer is wrong. */
const solve = (pupil: number, lesson: Lesson) =>
  lesson.questions.forEach(({ id, answer: right }, index) =>
    answer(pupil, lesson, {
      question_id: id,
      user_answer: (lesson.id + index) % 6 === 5 ? 'oops' : right,
      duration_seconds: 4 + (index % 5),
    }),
  );

const learn = (pupil: number, unit: Unit, count = unit.words.length) =>
  unit.words.slice(0, count).forEach((word) => solve(pupil, trainWord(pupil, unit, word)));

/** Lets the demo pupils begin with their tasks. They take the same steps as every pupil. */
export function layDemoLessons() {
  // The flag is set at the end, so a second call adds no further lessons.
  if (start.isBegun) return;
  const [second, fifth] = [2, 5].map((number) => demoAccount(number)!.info.id);
  for (const unit of unitsOf(courseOf(bag))) {
    learn(second!, unit);
    solve(second!, beginTest(second!, unit));
  }
  learn(second!, unitsOf(courseOf(animals))[0]!, 6);
  learn(fifth!, unitsOf(courseOf(animals))[0]!, 3);
  start.isBegun = true;
}
