import type { LevelInfo } from '../../contract/records/level.ts';
import { medalOf } from './medals.ts';

/** All levels, with the points that each takes. A match brings up to 3, a game alone or a stage up to some 50. */
const levels = [
  { title: '青铜段位', points: 0 },
  { title: '白银段位', points: 50 },
  { title: '黄金段位', points: 200 },
  { title: '铂金段位', points: 600 },
  { title: '钻石段位', points: 1500 },
  { title: '王者段位', points: 4000 },
];

/** Where somebody with so many points stands. At the top nothing is left to reach. */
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
