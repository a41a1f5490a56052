import type { GameAlias } from '@contract/games.ts';
import type { RoomAnswerItem } from '@contract/records/room.ts';

/** The contents of the card with a player's own answers. */
export interface Card {
  headings: [round: string, asked: string, answer: string, result: string];
  asked: (item: RoomAnswerItem) => string | undefined;
  isRight: (item: RoomAnswerItem) => boolean;
  /** The line under the player's name. "origin" stands for the language of the room's words. */
  summary: 'origin' | ((answers: RoomAnswerItem[], mode?: string) => string);
  /** The page shows the ranking first, and the card on request. */
  isOnDemand?: true;
}

const isJudgedRight: Card['isRight'] = ({ ok_status }) => Boolean(ok_status);

/** Counts the right words among all words. */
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

/** Games without a card show only the ranking. */
export const cards: Record<GameAlias, Card | undefined> = {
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
  zmjl: undefined,
  jggpc: undefined,
};

/** The answer sheet after a practice of speed spelling. */
export const practiceSheet: Card = {
  ...spelt,
  headings: ['题号', '答题内容', '选手答案', '结果'],
  isRight: isJudgedRight,
  summary: (answers) => countRight(answers, '/', '个'),
};
