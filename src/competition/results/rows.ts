import type { MatchType } from '@contract/records/event.ts';
import type { PointsAlias } from '@contract/records/points.ts';
import type { AnswerRow, ResultSection } from '@contract/records/results.ts';
import type { TimedAlias } from '@contract/records/stage.ts';

type Alias = ResultSection['game_alias'];

/** A table with a row for each question: the question, the answer and the solution. */
export interface TableLayout {
  asked: (row: AnswerRow) => string;
  solution: (row: AnswerRow) => string;
  /** Questions that the player has not reached are left out. */
  onlyAnswered?: boolean;
  /** The answers are URLs of pictures. */
  hasPictures?: boolean;
}

/**
 * How the answers of a game are shown: four words with the misspelt one, a grid with the words found in it, or a table.
 */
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

/** The games of each kind of match. Other games show only their titles. */
const layouts: Partial<Record<MatchType, Partial<Record<Alias, Layout>>>> = {
  jfcgs: questions,
  jjtzs: timed,
  ryjjs: timed,
};

/** Finals have two more games, in which players type whole words. */
const all: Record<string, Layout | undefined> = {
  ...questions,
  ...timed,
  rypc: timed.jspc,
  pcjj: timed.jspc,
};

/** Without a kind of match, only the game decides. */
export const layoutOf = (alias: Alias, matchType?: MatchType) =>
  matchType ? layouts[matchType]?.[alias] : all[alias];
