import type { StudyStatus } from '@contract/records/learning.ts';

interface Look {
  /** Of a stage in the course package. */
  stage: 'finish' | 'doing' | 'lock';
  /** Of a unit on the map. */
  unit: 'completed' | 'current' | 'locked';
  level: string;
  /** Of a unit in a task; empty says nothing. */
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

/** What a status shows in each view; one that nobody knows is locked. */
export const lookOf = (progress?: { status: StudyStatus } | null) =>
  looks[progress?.status ?? 'locked'] ?? other;
