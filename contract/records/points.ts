import type { HubGame } from './event.ts';
import type { Numeric } from './room.ts';
import type { MatchInfo, MatchReply, WordAudio } from './stage.ts';
import type { Flag } from './user.ts';

/**
 * The kinds of questions in a points round. "chllk": choose the picture, choose the meaning, complete the word's
 * letters. "pcjj": choose the right spelling, fill its gap, type the word. The last two, for series events, put a word
 * together from tiles.
 */
export type PointsAlias = 'chllk1' | 'chllk2' | 'chllk3' | 'pcjj1' | 'pcjj2' | 'pcjj3' | 'xcpc' | 'lxpc';

/** A question as the server sends it. */
export interface PointsWord {
  id: number;
  word: string;
  word_audio?: WordAudio;
  /** Four options: addresses of pictures, or texts. */
  item1?: string;
  item2?: string;
  item3?: string;
  item4?: string;
  /** The right option, or the missing letters. */
  success_item?: string;
  /** The pieces of the word, in mixed order. */
  word_split?: string[];
}

/** One game of a points round: questions of one kind. */
export interface PointsGame {
  /** A match that starts again gets new ids. The device then drops the answers it has stored for the old one. */
  id: number;
  game_id: number;
  alias: PointsAlias;
  game_name: string;
  /** A text above each question. */
  game_remark: string;
  /** Seconds for each question. */
  test_time_length: number;
  test_wordlist: PointsWord[];
}

/** A points game for one player. */
export interface AiPointsGame extends PointsGame {
  game_alias: PointsAlias;
  zubieName: string;
  zubieEnName: string;
}

export type PointsInfo = MatchReply<PointsGame>;

export interface QuestionOption {
  item: string;
  checked: boolean;
  /** Where the device has saved the picture. */
  itemPath?: string;
}

/** A question as the device stores it until the set is submitted. */
export interface QuestionItem extends PointsWord {
  game_id: number;
  /** The id of the game that the question belongs to: `group_id` in a match, `user_game_id` in an AI game. */
  group_id?: Numeric;
  user_game_id?: Numeric;
  alias: PointsAlias;
  game_name: string;
  game_remark: string;
  /** Seconds for this question. */
  downTime: number;
  wordUrl: string;
  /** Where the device has saved the clip. */
  word_url_item?: string;
  /** 0 until the answer is judged. */
  ok_status: Flag | boolean;
  childen?: QuestionOption[];
  /** The word with blanks for missing letters, and the word with the letters that were typed. */
  org_word?: string;
  questionWord?: string;
  submit_answer?: string;
  /** The seconds that were left. */
  current_time?: number;
}

/** The stored state of an unfinished set of questions. A match has `matchInfo`, an AI game the other two. */
export interface GameTopicData {
  matchInfo?: MatchInfo;
  gameInfo?: HubGame;
  userGameInfo?: AiPointsGame;
  questionList: QuestionItem[];
  /** The question to show next. */
  topicIndex: number;
}

/** All questions of one kind in a submitted set. */
export interface AnswerGroup {
  game_id: Numeric;
  group_id?: Numeric;
  user_game_id?: Numeric;
  alias: PointsAlias;
  game_name?: string;
  test_wordlist: QuestionItem[];
  ok_status?: Flag;
}

/** A whole set of answers: the JSON text of its `AnswerGroup`s. */
export interface SetOfAnswers {
  user_answer: string;
}
