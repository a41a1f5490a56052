import type { LevelInfo, MyLevel } from '@contract/records/level.ts';
import { $http } from '@/core/http.ts';
import { load } from '../loadInTurn.ts';

/** What the card shows until the pupil's own level is there. */
export const unknownLevel = (max: number): MyLevel => ({
  icon: '',
  title: '青铜段位',
  level_label: 'LEVEL.1',
  current: max / 2,
  max,
  diff: max / 2,
  current_progress: 50,
});

export const loadLevel = (use: (info: LevelInfo) => void) => load('等级数据', $http.getLevelData, use);
