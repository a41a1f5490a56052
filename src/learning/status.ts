import type { StudyStatus } from '@contract/records/learning.ts';

interface Look {
  /** The look of a stage in the course package. */
  stage: 'finish' | 'doing' | 'lock';
  /** The look of a unit on the map. */
  unit: 'completed' | 'current' | 'locked';
  level: string;
  /** The text for a unit in a task. Without a text the tag is hidden. */
  task: string;
}

const untouched = '未开始';
const looks: Partial<Record<StudyStatus, Look>> = {
  completed: { stage: 'finish', unit: 'completed', level: '已完成', task: '已完成' },
  in_progress: { stage: 'doing', unit: 'current', level: '学习中', task: '进行中' },
  not_started: { stage: 'doing', unit: 'locked', level: untouched, task: untouched },
  ready_for_test: { stage: 'doing', unit: 'current', level: untouched, task: '' },
  ready: { stage: 'lock', unit: 'current', level: untouched, task: '' },
};
const other: Look = { stage: 'lock', unit: 'locked', level: untouched, task: '' };

/** What each view shows for a status. An unknown status counts as locked. */
export const lookOf = (progress?: { status: StudyStatus } | null) =>
  looks[progress?.status ?? 'locked'] ?? other;
