import type { GameAlias } from '@contract/records/game.ts';
import type { RoomAnswerItem, RoomRankEntry } from '@contract/records/room.ts';

/** One player on the ranking board. */
interface Rank {
  place: number;
  isGold: boolean;
  isWinner: boolean;
  name: string;
  note?: string;
  /** Practice earns none. */
  points?: number;
}

/** What the ranking of a room shows. */
export interface Board {
  rank: (entry: RoomRankEntry, index: number) => Rank;
  /** What each player answered, below his name. */
  details?: 'letters' | 'words' | 'characters';
  /** Another button leads to the player's own answers. */
  hasCard?: true;
  /** One of several rounds: the page only confirms it. */
  isOneRound?: true;
  /** The server tells the ranking with all words in it when it is asked for details. */
  isDetailed?: true;
}

type Facts = Pick<Rank, 'note' | 'points'>;

/** The server has ranked the players. Those who share the first place have all won. */
const ranked =
  (facts: (entry: RoomRankEntry) => Facts): Board['rank'] =>
  (entry, index) => ({
    place: index + 1,
    isGold: index === 0,
    isWinner: entry.yousheng === 1,
    name: entry.user_group_info?.username ?? entry.username,
    ...facts(entry),
  });

const letters: Board = { rank: ranked(({ point }) => ({ points: point })), details: 'letters' };
const characters = (score: 'sqpp_point' | 'mlbs_point' | 'fktyz_point'): Board => ({
  rank: ranked((entry) => ({ note: `分数：${entry[score]}`, points: entry.point })),
  details: 'characters',
});

export const boards: Record<GameAlias, Board> = {
  pcjj: {
    rank: ({ yousheng, username, round, score }, index) => ({
      place: yousheng === 1 ? 1 : index + 1,
      isGold: yousheng === 1,
      isWinner: yousheng === 1,
      name: username,
      note: `最终轮次：${round}`,
      points: score,
    }),
    hasCard: true,
  },
  jspc: {
    rank: ranked(({ yes_num, score }) => ({ note: `正确单词：${yes_num}个`, points: score })),
    isOneRound: true,
  },
  cytz: { rank: ranked(({ score }) => ({ points: score })), hasCard: true },
  zmjl: letters,
  xspc: letters,
  hysc: letters,
  nwwd: letters,
  jggpc: {
    rank: ranked(({ yes_num, point }) => ({ note: `答对${yes_num}个`, points: point })),
    details: 'words',
    isDetailed: true,
  },
  sqpp: characters('sqpp_point'),
  mlbs: characters('mlbs_point'),
  fktyz: characters('fktyz_point'),
};

/** What the card with a player's own answers shows. */
export interface Card {
  headings: [round: string, asked: string, answer: string, result: string];
  asked: (item: RoomAnswerItem) => string | undefined;
  isRight: (item: RoomAnswerItem) => boolean;
  /** The line under his name; "origin" is that of the room's words. */
  summary: 'origin' | ((answers: RoomAnswerItem[], mode?: string) => string);
  /** Its page shows the ranking, unless somebody asks for the card. */
  isOnDemand?: true;
}

const isJudgedRight: Card['isRight'] = ({ ok_status }) => Boolean(ok_status);

/** Right words of all words. */
function countRight(answers: RoomAnswerItem[], between = ' / ', unit = '') {
  const right = answers.filter(isJudgedRight).length;
  return answers.length ? `正确单词：${right}${between}${answers.length}${unit}` : '';
}

const spelt: Card = {
  headings: ['轮次', '正确答案', '选手答案', '结果'],
  asked: ({ word }) => word,
  isRight: ({ word, answer }) => word === answer,
  summary: (answers) => `最终轮次：${answers.at(-1)?.round ?? 1}`,
};
const picked: Card = {
  ...spelt,
  headings: ['轮次', '选择选项', '选手答案', '结果'],
  asked: ({ select_item }) => select_item,
};

export const cards: Partial<Record<GameAlias, Card>> = {
  pcjj: {
    ...spelt,
    headings: ['轮次', '正确答案', '我的答案', '结果'],
    isRight: isJudgedRight,
    summary: (answers) => countRight(answers),
    isOnDemand: true,
  },
  jspc: {
    ...spelt,
    headings: ['题号', '正确答案', '选手答案', '对错'],
    summary: (answers, mode) => (mode === '极速拼词|训练模式' ? countRight(answers) : ''),
  },
  cytz: { ...spelt, headings: ['轮次', '正确答案', '我的答案', '结果'], summary: 'origin' },
  xspc: spelt,
  nwwd: { ...spelt, isRight: ({ word, answer }) => word.toLowerCase() === answer.toLowerCase() },
  hysc: picked,
  sqpp: picked,
  mlbs: picked,
  fktyz: { ...picked, asked: ({ word }) => word, isRight: isJudgedRight },
};

/** The answer sheet of one who has practised speed spelling. */
export const practiceSheet: Card = {
  ...spelt,
  headings: ['题号', '答题内容', '选手答案', '结果'],
  isRight: isJudgedRight,
  summary: (answers) => countRight(answers, '/', '个'),
};
