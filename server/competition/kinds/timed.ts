/*
 * Defines the games against the clock. Each kind takes its titles from the game table and its
 * typed-word rules from `timed`, and replaces those that differ, so its own settings have to come
 * after the spreads. Questions are stored, and the judging works from the stored fields alone.
 */
import { gameTable, type GameAlias } from '../../../contract/games.ts';
import type { TimedAlias } from '../../../contract/records/stage.ts';
import { findWord, pickWords } from '../../words/index.ts';
import { isInGrid, grids, wordsInGrid } from '../../words/grids.ts';
import { misspellings } from '../../words/misspelling.ts';
import { clueItem, gridItem, misspeltItem } from '../../words/puzzles.ts';
import { originNames, topicNames } from '../../words/names.ts';
import type { QuestionKind, Question } from './kind.ts';
import { same, spelt } from './spelt.ts';

/** The settings of words that are typed against the clock. */
const timed = { ...spelt, point: 2 };

const titleOf = (alias: GameAlias) => {
  const { name, enName } = gameTable[alias];
  return { name, enName };
};

/** The number of letters that the clues show. Answers can leave them out. */
const given = 2;

/**
 * Rebuilds the grid for judging from the stored spelling and its centre, which is kept in
 * `item_4`.
 */
const gridOf = ({ word, item_4 = '' }: Question) => ({ word: findWord(word)!, centre: item_4 });

/** The games against the clock. */
export const timedKinds: Record<TimedAlias, QuestionKind> = {
  jspc: {
    ...titleOf('jspc'),
    ...timed,
    hasOneClock: true,
    theme: ({ topic }) => `分类：${topicNames[topic]}`,
    ask: ({ spelling }, theme) => ({ word: spelling, categorize_or_contain: theme }),
  },
  hysc: {
    ...titleOf('hysc'),
    ...timed,
    // `ask` takes the first misspelling without a check, so there must be at least one.
    fits: ({ byEar, spelling }) => byEar && spelling.length > 4 && misspellings(spelling).length > 0,
    ask(word) {
      const others = pickWords({ level: word.level, count: 40 }).map(({ spelling }) => spelling);
      const fitting = others.filter((other) => other !== word.spelling && other.length > 3);
      return misspeltItem(word, misspellings(word.spelling)[0]!, fitting.slice(0, 3));
    },
    // The answer has two parts, joined by "&": the stored `item` and then the word.
    isRight: ({ word, item }, answer) => same(answer, `${item}&${word}`),
    allAnswers: ({ word, item }) => [`${item}&${word}`],
  },
  cytz: {
    ...titleOf('cytz'),
    ...timed,
    // Words without a known origin have no theme.
    theme: ({ origin }) => origin && originNames[origin],
  },
  jggpc: {
    ...titleOf('jggpc'),
    ...timed,
    point: 1,
    hasOneClock: true,
    isOneGrid: true,
    // Compares objects and not spellings, so it needs the very word object that the grid holds.
    fits: (word) => grids.some((grid) => grid.word === word),
    ask: (word) => gridItem(grids.find((grid) => grid.word === word)!),
    isRight: (question, answer) => isInGrid(gridOf(question), answer),
    allAnswers: (question) => wordsInGrid(gridOf(question)),
  },
  xspc: {
    ...titleOf('xspc'),
    ...timed,
    fits: ({ byEar, spelling }) => byEar && spelling.length > given + 1,
    ask: (word) => clueItem(word, 1),
    // For "planet" both "planet" and "anet" are right. `fits` requires four letters, so at least
    // two remain to be typed.
    isRight: ({ word }, answer) => same(answer, word) || same(answer, word.slice(given)),
  },
};
