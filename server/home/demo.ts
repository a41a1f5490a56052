import type { LearningTask } from '../../contract/records/home.ts';

/** What the demo pupils find when the server starts; everybody else begins with nothing. */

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
