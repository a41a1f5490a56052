import type { PointsWord } from '../../../contract/records/points.ts';
import type { StageWord } from '../../../contract/records/stage.ts';
import type { Word } from '../../words/index.ts';

/** A stored question, with all data for its page and for judging an answer. */
export type Question = Omit<StageWord, 'word_audio'> & Partial<Omit<PointsWord, 'word' | 'word_audio'>>;

/** One part of a match, as lobbies show it. */
interface Part {
  icon: string;
  name: string;
  en_name: string;
}

/** The differences between the kinds of questions. */
export interface QuestionKind {
  name: string;
  enName: string;
  /**
   * The part of a points round that the question belongs to. Undefined for timed games, which are parts of their own.
   */
  part?: Part;
  /** The instruction above the questions of a points round. */
  remark?: string;
  /** The points for a right answer in a stage. */
  point: number;
  /** Whether a word can be used in this kind of question. */
  fits: (word: Word) => boolean;
  /** The common theme of the words in one game, as its page shows it. */
  theme?: (word: Word) => string | undefined;
  /** One clock for all questions of a game, and not one for each. */
  hasOneClock?: boolean;
  /** A game has only one word, whatever the requested number. */
  isOneGrid?: boolean;
  ask: (word: Word, theme?: string) => Question;
  /** The right answer on the results page. */
  solution: (question: Question) => string;
  isRight: (question: Question, answer: string) => boolean;
  /** All right answers, if there is more than one, or if the answer differs from `solution`. */
  allAnswers?: (question: Question) => string[];
}
