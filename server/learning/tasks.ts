import type { LearningTask } from '../../contract/records/home.ts';
import type { StudyStatus, TaskDetail } from '../../contract/records/learning.ts';
import { findAccount } from '../accounts/accounts.ts';
import { addDays, dateOf } from '../dates.ts';
import { keptRecord } from '../store/index.ts';
import { courses, type Course, type Unit } from './course.ts';
import { answer, trainWord, beginTest, type Lesson } from './lessons.ts';
import { progressOf, type Progress } from './progress.ts';
import { numberOf } from '../words/record.ts';

/** What a teacher has asked his pupils to learn: a small course. */
interface Task {
  id: number;
  name: string;
  desc: string;
  library: string;
  cover: string;
  /** Days from the start of the server's records to the last day on which the task is in time. */
  days: number;
}

const bag = {
  id: 70,
  name: '我的书包',
  desc: '认识书包里和教室里的东西。',
  library: 'topic-school/1',
  cover: 'school',
  days: -2,
};
const animals = {
  id: 71,
  name: '认识动物朋友',
  desc: '学会 17 种动物的名字，完成每个单元的训练。',
  library: 'topic-animals/1',
  cover: 'animals',
  days: 7,
};
const kitchen = {
  id: 72,
  name: '在厨房里',
  desc: '学一学吃的和喝的怎么说。',
  library: 'topic-food/1',
  cover: 'kitchen',
  days: 14,
};

/** By phone number. */
const tasks: Record<string, Task[]> = {
  13900000002: [animals, kitchen, bag],
  13900000005: [{ ...animals, days: -1 }],
};

const courseOf = ({ library }: Task) => courses.get(numberOf(library))!;
const unitsOf = ({ stages }: Course) => stages.flatMap(({ units }) => units);

/** The day on which the teacher has given his tasks, and whether the demo pupils have begun with them. */
const start = keptRecord('learning tasks', { day: dateOf(Date.now()), isBegun: false });

function taskStatus(task: Task, progress: Progress) {
  const units = unitsOf(courseOf(task));
  if (units.every(progress.isTested)) return 'completed';
  if (dateOf(Date.now()) > addDays(start.day, task.days)) return 'overdue';
  return units.some((unit) => progress.trained(unit).length > 0) ? 'in_progress' : 'not_started';
}

export function tasksOf(pupil: number, phone: string): LearningTask[] {
  const progress = progressOf(pupil);
  return (tasks[phone] ?? []).map((task) => {
    const course = courseOf(task);
    const units = unitsOf(course);
    const unit = units.find((one) => !progress.isTested(one)) ?? units.at(-1)!;
    const level = unit.levels.find((one) => progress.ofLevel(one) !== 'completed') ?? unit.levels.at(-1)!;
    return {
      assignment_id: task.id,
      assignment_name: task.name,
      package_name: `${course.library.name}·${course.name}`,
      cover_image: `/cdn/tavr/app/course/${task.cover}.svg`,
      completion_rate: progress.walked(units),
      status: taskStatus(task, progress),
      target_id: course.id,
      target_type: 'package',
      current_unit_id: unit.id,
      current_level_id: level.id,
    };
  });
}

/** Tasks know no locks: a unit is done, begun, or not begun. */
function statusInTask(unit: Unit, progress: Progress): StudyStatus {
  const status = progress.ofUnit(unit);
  if (status === 'completed') return status;
  return status === 'locked' || status === 'ready' ? 'not_started' : 'in_progress';
}

/** A task by its id, or the latest one. */
export function taskDetail(pupil: number, phone: string, id: string): TaskDetail | null {
  const own = tasks[phone] ?? [];
  const task = Number(id)
    ? own.find((one) => one.id === Number(id))
    : own.toSorted((one, other) => other.id - one.id)[0];
  if (!task) return null;
  const progress = progressOf(pupil);
  const units = unitsOf(courseOf(task));
  return {
    id: task.id,
    name: task.name,
    desc: task.desc,
    total_unit: units.length,
    finished_unit: units.filter(progress.isTested).length,
    overall_progress: progress.walked(units),
    units: units.map((unit) => ({
      id: unit.id,
      name: unit.name,
      progress: {
        status: statusInTask(unit, progress),
        completion_rate: progress.walked([unit]),
        learned_word_count: progress.trained(unit).length,
        wrong_word_count: progress.trained(unit).length - progress.learned(unit).length,
        correct_rate: progress.correctRate(unit),
      },
    })),
  };
}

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

/** Lets the demo pupils begin with their tasks, by the steps that every pupil takes. */
export function learnDemoPupils() {
  if (start.isBegun) return;
  const [second, fifth] = ['13900000002', '13900000005'].map((phone) => findAccount(phone)!.info.id);
  for (const unit of unitsOf(courseOf(bag))) {
    learn(second!, unit);
    solve(second!, beginTest(second!, unit));
  }
  learn(second!, unitsOf(courseOf(animals))[0]!, 6);
  learn(fifth!, unitsOf(courseOf(animals))[0]!, 3);
  start.isBegun = true;
}
