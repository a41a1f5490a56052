import type { GameAlias } from '@contract/records/game.ts';

export interface Choice {
  name: string;
  enName: string;
  about?: string;
}

/** One of the games' lists of word or character groups, and the level in it that a pupil of each grade has. */
export interface GroupList {
  id: number;
  levels: number[];
  otherLevel: number;
}

/** What a creation page offers. What it does not offer it does not ask the servers for either. */
export interface Creator {
  /** The game whose rooms it makes, where that is another one. */
  plays?: GameAlias;
  /** Friends can be kept among themselves; the game takes the place of its creation page. */
  isOnline: boolean;
  groups: GroupList;
  sources: [name: string, enName: string];
  /** Word libraries beyond the groups. */
  hasLibraries?: true;
  hasOrigins?: true;
  hasPlans?: true;
  hasSlider?: true;
  /** The players, until the server has told how many are usual. */
  people: number;
  /** The first mode and the first difficulty are chosen at the start; a single difficulty is not worth showing. */
  modes: Choice[];
  difficulties: Choice[];
  /** What a room is called by: its game, or its game and mode, and its words; or everything that was chosen. */
  roomName: 'game' | 'mode' | 'choices';
}

const english: GroupList = { id: 6012, levels: [1, 1, 1, 1, 1, 1, 2, 2, 2, 3, 3, 3], otherLevel: 4 };
const contest: GroupList = { id: 3168, levels: [1, 1, 2, 2, 3, 3, 4, 4, 4], otherLevel: 5 };
const characters: GroupList = { id: 9000, levels: [1, 2, 2, 3, 3, 4, 4, 4], otherLevel: 0 };

const difficulties: Choice[] = [
  { name: '初选级', enName: 'Preliminary Level' },
  { name: '复选级', enName: 'Regional Level' },
  { name: '城市级', enName: 'City Level' },
  { name: '全国级', enName: 'National Level' },
];
const preliminary = difficulties.slice(0, 1);

const online = (row: Partial<Creator>): Creator => ({
  isOnline: true,
  groups: english,
  sources: ['选择组别', 'Select Group'],
  people: 2,
  modes: [{ name: '传统模式', enName: 'Classic Mode' }],
  difficulties: preliminary,
  roomName: 'mode',
  ...row,
});
const practice = (row: Partial<Creator>): Creator => ({
  ...online({}),
  isOnline: false,
  modes: [{ name: '完整模式', enName: 'Full Mode' }],
  difficulties,
  roomName: 'choices',
  ...row,
});

const contestOnline = online({
  groups: contest,
  sources: ['选择词库', 'Select Word List'],
  hasLibraries: true,
  hasPlans: true,
  hasSlider: true,
  people: 5,
  modes: [{ name: '传统模式', enName: 'Classic Mode', about: '每轮每人轮替答题最大程度还原比赛现场情形' }],
  roomName: 'choices',
});
const contestPractice = practice({
  groups: contest,
  hasLibraries: true,
  hasPlans: true,
  hasSlider: true,
  people: 5,
  modes: [
    { name: '完整模式', enName: 'Full Mode', about: '被淘汰后也可以继续答题，直到比赛结束' },
    { name: '真实模式', enName: 'Real Mode', about: '被淘汰后无法继续答题，体验真实赛程' },
  ],
});
const characterGame = {
  online: online({ groups: characters }),
  practice: practice({ groups: characters, difficulties: preliminary }),
};

/** The creation pages of each game, by the way it is played. */
export const creators: Record<GameAlias, Record<'online' | 'practice', Creator>> = {
  pcjj: { online: contestOnline, practice: contestPractice },
  jspc: {
    online: online({ hasLibraries: true, hasPlans: true, hasSlider: true, difficulties, roomName: 'game' }),
    practice: practice({ hasLibraries: true, hasPlans: true, people: 5 }),
  },
  // There is nobody to chain letters with: its practice is a spelling competition.
  zmjl: {
    online: online({ hasLibraries: true, hasPlans: true }),
    practice: {
      ...contestPractice,
      plays: 'pcjj',
      sources: ['选择词库', 'Select Word List'],
      hasLibraries: undefined,
      hasPlans: undefined,
    },
  },
  cytz: {
    online: online({ hasOrigins: true, hasSlider: true, people: 5, roomName: 'choices' }),
    practice: practice({ hasOrigins: true, hasPlans: true, people: 5 }),
  },
  xspc: {
    online: online({ hasLibraries: true, hasPlans: true }),
    practice: practice({ hasLibraries: true, hasPlans: true }),
  },
  hysc: { online: online({ hasLibraries: true }), practice: practice({ hasLibraries: true }) },
  jggpc: { online: online({ hasLibraries: true }), practice: practice({ hasLibraries: true }) },
  nwwd: {
    online: online({ hasLibraries: true, hasPlans: true }),
    practice: practice({ hasLibraries: true, hasPlans: true }),
  },
  sqpp: characterGame,
  mlbs: characterGame,
  fktyz: characterGame,
};
