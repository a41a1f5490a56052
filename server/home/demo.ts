import type { LearningTask } from '../../contract/records/home.ts';
import type { PlanGroup, PlanInfo } from '../../contract/records/plan.ts';

/** What the demo pupils find when the server starts; everybody else begins with nothing. */

const two = (value: number) => String(value).padStart(2, '0');
const monthOf = (day: Date) => `${day.getFullYear()}年${two(day.getMonth() + 1)}月`;

const plan = (
  id: number,
  name: string,
  library: string,
  [days, signedIn]: number[],
  [words, mastered]: number[],
) =>
  ({
    id,
    name,
    wordThesaurus: { name: library },
    finishDays: days!,
    clockDays: signedIn!,
    allWordCount: words!,
    clockWordCount: mastered!,
    imgUrl: '',
    needClockWordCount: Math.ceil(words! / days!),
    cardNumber: 0,
  }) satisfies PlanInfo;

const thisMonth = (...list: PlanInfo[]): PlanGroup[] => [
  { mouthList: [{ time: monthOf(new Date()), list }] },
];

export const plans: Record<string, PlanGroup[]> = {
  13900000001: thisMonth(plan(11, '每天十个新单词', '小学英语核心词汇', [30, 12], [300, 126])),
  13900000002: thisMonth(plan(12, '动物朋友', '自然拼读入门', [10, 9], [60, 54])),
  13900000004: thisMonth(plan(14, '巡回赛备赛', 'Orlent官方词库', [40, 0], [400, 0])),
};

const task = (
  id: number,
  name: string,
  course: string,
  cover: string,
  [status, done]: [string, number],
): LearningTask => ({
  assignment_id: id,
  assignment_name: name,
  package_name: course,
  cover_image: `/cdn/tavr/app/course/${cover}.svg`,
  completion_rate: done,
  status,
  target_id: 21,
  target_type: 'package',
});

export const tasks: Record<string, LearningTask[]> = {
  13900000002: [
    task(71, '认识动物朋友', '小学英语核心词汇', 'animals', ['in_progress', 40]),
    task(72, '在厨房里', '小学英语核心词汇', 'kitchen', ['not_started', 0]),
    task(70, '我的书包', '小学英语核心词汇', 'school', ['completed', 100]),
  ],
  13900000005: [task(71, '认识动物朋友', '小学英语核心词汇', 'animals', ['overdue', 15])],
};
