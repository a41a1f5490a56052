import type { PointsWord } from '../../../contract/records/points.ts';
import type { StageWord } from '../../../contract/records/stage.ts';
import type { Word } from '../../words/index.ts';

/** A question as it is kept: all that its pages read, and all that an answer is judged by. */
export type Question = Omit<StageWord, 'word_audio'> & Partial<Omit<PointsWord, 'word' | 'word_audio'>>;

/** What lobbies call one part of a match. */
interface Part {
  icon: string;
  name: string;
  en_name: string;
}

/** What tells one kind of question from the others. */
export interface QuestionKind {
  name: string;
  enName: string;
  /** The part of a points round that it belongs to. A game against the clock is one by itself. */
  part?: Part;
  /** Runs above the questions of a points round. */
  remark?: string;
  /** What a right answer earns in a stage. */
  point: number;
  /** Of all words, those that can be asked for. */
  fits: (word: Word) => boolean;
  /** What the words of one game have in common, in the words of its page. */
  theme?: (word: Word) => string | undefined;
  /** One clock runs for all questions of a game. */
  hasOneClock?: boolean;
  /** A game asks for nothing but one word, however many were wanted. */
  isOneGrid?: boolean;
  ask: (word: Word, theme?: string) => Question;
  /** The right answer, as results show it. */
  solution: (question: Question) => string;
  isRight: (question: Question, answer: string) => boolean;
  /** What somebody sends who knows all the answers, where that is more than the solution. */
  allAnswers?: (question: Question) => string[];
}
