import type { LevelInfo } from '../../contract/records/level.ts';
import { medalOf } from './medals.ts';

/**
 * All levels, with the points at which each begins. A match gives up to 3 points, a game for one player or a stage up
 * to about 50.
 */
const levels = [
  { title: '青铜段位', points: 0 },
  { title: '白银段位', points: 50 },
  { title: '黄金段位', points: 200 },
  { title: '铂金段位', points: 600 },
  { title: '钻石段位', points: 1500 },
  { title: '王者段位', points: 4000 },
];

/** The level for a number of points. In the highest level, `diff` is 0 and the progress is 100 per cent. */
export function levelInfo(current: number): LevelInfo {
  const place = levels.findLastIndex(({ points }) => points <= current);
  const list = levels.map(({ title, points }, index) => ({
    icon: medalOf(index + 1),
    title,
    level_label: `LEVEL.${index + 1}`,
    max: points,
    is_current: index === place,
  }));
  const { icon, title, level_label, max: from } = list[place]!;
  const max = list[place + 1]?.max ?? current;
  const current_progress = current < max ? Math.floor((100 * (current - from)) / (max - from)) : 100;
  return {
    my_level: { icon, title, level_label, current, max, diff: max - current, current_progress },
    list,
  };
}
