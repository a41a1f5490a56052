import type { LearningTask } from '../../contract/records/home.ts';
import type { StudyStatus, TaskDetail } from '../../contract/records/learning.ts';
import { demoAccount } from '../accounts/demo.ts';
import { addDays, dateOf } from '../dates.ts';
import { keptRecord } from '../store/index.ts';
import { courses, type Course, type Unit } from './course.ts';
import { progressOf, type Progress } from './progress.ts';
import { numberOf } from '../words/record.ts';

/** A task from a teacher: a small course to learn. */
interface Task {
  id: number;
  name: string;
  desc: string;
  library: string;
  cover: string;
  /** The last day for the task, as a number of days after the start of the server's records. */
  days: number;
}

export const bag = {
  id: 70,
  name: '我的书包',
  desc: '认识书包里和教室里的东西。',
  library: 'topic-school/1',
  cover: 'school',
  days: -2,
};
export const animals = {
  id: 71,
  name: '认识动物朋友',
  desc: '学会 17 个动物单词，完成每个单元的训练。',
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

/** So far only demo pupils have tasks. */
function givenTo(pupil: number): Task[] {
  if (pupil === demoAccount(2)?.info.id) return [animals, kitchen, bag];
  if (pupil === demoAccount(5)?.info.id) return [{ ...animals, days: -1 }];
  return [];
}

export const courseOf = ({ library }: Task) => courses.get(numberOf(library))!;
export const unitsOf = ({ stages }: Course) => stages.flatMap(({ units }) => units);

/** The day on which the tasks were given, and whether the demo pupils have begun with them. */
export const start = keptRecord('learning tasks', { day: '', isBegun: false });
start.day ||= dateOf(Date.now());

function taskStatus(task: Task, progress: Progress) {
  const units = unitsOf(courseOf(task));
  if (units.every(progress.isTested)) return 'completed';
  if (dateOf(Date.now()) > addDays(start.day, task.days)) return 'overdue';
  return units.some((unit) => progress.trained(unit).length > 0) ? 'in_progress' : 'not_started';
}

export function tasksOf(pupil: number): LearningTask[] {
  const progress = progressOf(pupil);
  return givenTo(pupil).map((task) => {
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

/** Tasks have no locked units. A unit is completed, in progress or not started. */
function statusInTask(unit: Unit, progress: Progress): StudyStatus {
  const status = progress.ofUnit(unit);
  if (status === 'completed') return status;
  return status === 'locked' || status === 'ready' ? 'not_started' : 'in_progress';
}

/** A task by its id. Without an id it is the latest finished or overdue task, or else the latest one. */
export function taskDetail(pupil: number, id: string): TaskDetail | null {
  const progress = progressOf(pupil);
  const latestFirst = givenTo(pupil).toSorted((one, other) => other.id - one.id);
  const isPast = (task: Task) => ['completed', 'overdue'].includes(taskStatus(task, progress));
  const task = Number(id)
    ? latestFirst.find((one) => one.id === Number(id))
    : (latestFirst.find(isPast) ?? latestFirst[0]);
  if (!task) return null;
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
        learned_word_count: progress.learned(unit).length,
        wrong_word_count: progress.trained(unit).length - progress.learned(unit).length,
        correct_rate: progress.correctRate(unit),
      },
    })),
  };
}
