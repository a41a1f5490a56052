import type { MatchType } from '@contract/records/event.ts';
import type { PointsAlias } from '@contract/records/points.ts';
import type { AnswerRow, ResultSection } from '@contract/records/results.ts';
import type { TimedAlias } from '@contract/records/stage.ts';

type Alias = ResultSection['game_alias'];

/** A row for each question: what was asked, and what would have been right. */
export interface TableLayout {
  asked: (row: AnswerRow) => string;
  solution: (row: AnswerRow) => string;
  /** Questions that the player did not get to are left out. */
  onlyAnswered?: boolean;
  /** Answers are addresses of pictures. */
  hasPictures?: boolean;
}

/** How the answers of a game are shown: four words with the misspelt one, a grid with the words found in it, a table. */
export type Layout = 'choices' | 'grid' | TableLayout;

const word = ({ word }: AnswerRow) => word;
const spelling: TableLayout = { asked: word, solution: word };

const timed: Record<TimedAlias, Layout> = {
  cytz: spelling,
  xspc: { ...spelling, asked: ({ line_2 = [] }) => line_2.join(' ') },
  jspc: { ...spelling, onlyAnswered: true },
  hysc: 'choices',
  jggpc: 'grid',
};

const chosen: TableLayout = { asked: word, solution: ({ success_item }) => success_item };
const questions: Record<PointsAlias, Layout> = {
  chllk1: { ...chosen, hasPictures: true },
  chllk2: chosen,
  chllk3: chosen,
  pcjj1: chosen,
  pcjj2: chosen,
  pcjj3: spelling,
  xcpc: spelling,
  lxpc: spelling,
};

/** The kinds of games that belong to a kind of match. Others show their titles only. */
const layouts: Partial<Record<MatchType, Partial<Record<Alias, Layout>>>> = {
  jfcgs: questions,
  jjtzs: timed,
  ryjjs: timed,
};

/** Finals bring two more games, in which whole words are typed. */
const all: Record<string, Layout | undefined> = {
  ...questions,
  ...timed,
  rypc: timed.jspc,
  pcjj: timed.jspc,
};

/** Where the kind of match does not matter, the game alone decides. */
export const layoutOf = (alias: Alias, matchType?: MatchType) =>
  matchType ? layouts[matchType]?.[alias] : all[alias];
