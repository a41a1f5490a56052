import type { GameAlias } from '@contract/games.ts';
import { characters, contest, english, type GroupList } from '../groups.ts';

export interface Choice {
  name: string;
  enName: string;
  about?: string;
}

/** The choices on a creation page. Choices that the page does not offer are neither loaded nor sent. */
export interface Creator {
  /** The title of the page, if it is not made from the game's name. */
  title?: string;
  /** The game whose rooms the page creates, if it is another game. */
  plays?: GameAlias;
  /** Online rooms can have a password, and their game page replaces the creation page. */
  isOnline: boolean;
  /** Missing if the page shows the groups among the libraries. */
  groups?: GroupList;
  sources: [name: string, enName: string];
  hasLibraries?: true;
  hasOrigins?: true;
  hasPlans?: true;
  /** The pupil chooses the number of players. Without the slider it is the server's usual number, two. */
  hasSlider?: boolean;
  /** The number of players until the server has sent its usual number. */
  people: number;
  /**
   * The first mode and the first difficulty are preselected. The page shows the modes only if one has a description,
   * and the difficulties only if there are several.
   */
  modes: Choice[];
  difficulties: Choice[];
  /** The parts of a room's name besides its words: the game, the game and its mode, or all choices. */
  roomName: 'game' | 'mode' | 'choices';
}
export type CreatorKind = 'online' | 'practice';

const difficulties: Choice[] = [
  { name: '初选级', enName: 'Preliminary Level' },
  { name: '复选级', enName: 'Regional Level' },
  { name: '城市级', enName: 'City Level' },
  { name: '全国级', enName: 'National Level' },
];
export const preliminary = difficulties.slice(0, 1);

type Differences = Partial<Creator>;

const online = (differences: Differences): Creator => ({
  isOnline: true,
  groups: english,
  sources: ['选择组别', 'Select Group'],
  people: 2,
  modes: [{ name: '传统模式', enName: 'Classic Mode' }],
  difficulties: [],
  roomName: 'mode',
  ...differences,
});
const practice = (differences: Differences): Creator => ({
  ...online({}),
  isOnline: false,
  modes: [{ name: '完整模式', enName: 'Full Mode' }],
  difficulties,
  roomName: 'choices',
  ...differences,
});

const withLibraries: Differences = { hasLibraries: true };
const withPlans: Differences = { hasLibraries: true, hasPlans: true };

const contestOnline = online({
  ...withPlans,
  groups: contest,
  sources: ['选择词库', 'Select Word List'],
  hasSlider: true,
  people: 5,
  modes: [{ name: '传统模式', enName: 'Classic Mode', about: '每轮每人轮替答题最大程度还原比赛现场情形' }],
  difficulties: preliminary,
  roomName: 'choices',
});
const contestPractice: Differences = {
  groups: contest,
  hasSlider: true,
  people: 5,
  modes: [
    { name: '完整模式', enName: 'Full Mode', about: '被淘汰后也可以继续答题，直到比赛结束' },
    { name: '真实模式', enName: 'Real Mode', about: '被淘汰后无法继续答题，体验真实赛程' },
  ],
};

const spelling = { online: online(withPlans), practice: practice(withPlans) };
const puzzles = { online: online(withLibraries), practice: practice(withLibraries) };
const characterGame = {
  online: online({ groups: characters }),
  practice: practice({ groups: characters, difficulties: [] }),
};

/** The creation pages of each game, for online matches and for practice. */
export const creators: Record<GameAlias, Record<CreatorKind, Creator>> = {
  pcjj: { online: contestOnline, practice: practice({ ...withPlans, ...contestPractice }) },
  jspc: {
    online: online({ ...withPlans, hasSlider: true, difficulties, roomName: 'game' }),
    practice: practice({ ...withPlans, people: 5 }),
  },
  cytz: {
    online: online({ hasOrigins: true, hasSlider: true, people: 5, roomName: 'choices' }),
    practice: practice({ hasOrigins: true, hasPlans: true, people: 5 }),
  },
  // A chain of letters needs two players, so this practice is a spelling competition.
  zmjl: {
    online: online(withPlans),
    practice: practice({ ...contestPractice, plays: 'pcjj', sources: ['选择词库', 'Select Word List'] }),
  },
  xspc: spelling,
  nwwd: spelling,
  hysc: puzzles,
  jggpc: puzzles,
  sqpp: characterGame,
  mlbs: characterGame,
  fktyz: characterGame,
};

/** The creation page to which the lobbies of six games lead. */
const shared = online({
  ...withPlans,
  title: 'Zin竞技-创建房间',
  groups: undefined,
  difficulties: preliminary,
  roomName: 'game',
});
export const sharedCreators: Record<CreatorKind, Creator> = {
  online: { ...shared, hasSlider: true },
  practice: shared,
};
