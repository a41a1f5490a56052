import type { PlayableAlias } from '../catalog.ts';

export interface Choice {
  name: string;
  enName: string;
  about?: string;
}

/** What the creation page of one game offers in one mode. */
export interface Creator {
  title: string;
  /** Friends can be kept among themselves; an online room also takes the place of its creation page. */
  isOnline: boolean;
  /** The first mode and the first difficulty are chosen at the start; a single difficulty is not worth showing. */
  modes: Choice[];
  difficulties: Choice[];
  sources: [name: string, enName: string];
  /** The list of the game's own word groups, and the level of a pupil by his grade. */
  groupList: number;
  levels: number[];
  otherLevel: number;
}

const difficulties: Choice[] = [
  { name: '初选级', enName: 'Preliminary Level' },
  { name: '复选级', enName: 'Regional Level' },
  { name: '城市级', enName: 'City Level' },
  { name: '全国级', enName: 'National Level' },
];

const pcjj = { groupList: 3168, levels: [1, 1, 2, 2, 3, 3, 4, 4, 4], otherLevel: 5 };

export const creators: Record<PlayableAlias, Record<'online' | 'practice', Creator>> = {
  pcjj: {
    online: {
      ...pcjj,
      title: 'Zin竞技-拼词竞技-创建房间',
      isOnline: true,
      modes: [
        { name: '传统模式', enName: 'Classic Mode', about: '每轮每人轮替答题最大程度还原比赛现场情形' },
      ],
      difficulties: difficulties.slice(0, 1),
      sources: ['选择词库', 'Select Word List'],
    },
    practice: {
      ...pcjj,
      title: 'Zin竞技-拼词竞技-训练模式',
      isOnline: false,
      modes: [
        { name: '完整模式', enName: 'Full Mode', about: '被淘汰后也可以继续答题，直到比赛结束' },
        { name: '真实模式', enName: 'Real Mode', about: '被淘汰后无法继续答题，体验真实赛程' },
      ],
      difficulties,
      sources: ['选择组别', 'Select Group'],
    },
  },
};
