import type { HubGame } from './event.ts';
import type { Numeric } from './room.ts';
import type { MatchInfo, MatchReply, WordAudio } from './stage.ts';
import type { Flag } from './user.ts';

/**
 * The kinds of questions in a points round: find the picture, the meaning or the missing letters of a word; find the
 * right spelling, fill its gap, or type it. The last two, for series events, lay a word out of tiles.
 */
export type PointsAlias = 'chllk1' | 'chllk2' | 'chllk3' | 'pcjj1' | 'pcjj2' | 'pcjj3' | 'xcpc' | 'lxpc';

/** A question as the server sets it. */
export interface PointsWord {
  id: number;
  word: string;
  word_audio?: WordAudio;
  /** Four options: addresses of pictures, or texts. */
  item1?: string;
  item2?: string;
  item3?: string;
  item4?: string;
  /** The right option, or the letters that are missing. */
  success_item?: string;
  /** The pieces of the word, in mixed order. */
  word_split?: string[];
}

/** One game of a points round: questions of one kind. */
export interface PointsGame {
  /** Another one when the match begins afresh: a set that was kept for an earlier one is worth nothing then. */
  id: number;
  game_id: number;
  alias: PointsAlias;
  game_name: string;
  /** Runs above each question. */
  game_remark: string;
  /** Seconds for each question. */
  test_time_length: number;
  test_wordlist: PointsWord[];
}

/** A points game that is played alone. */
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

/** A question as the device keeps it until the set is handed in. */
export interface QuestionItem extends PointsWord {
  game_id: number;
  /** The game that it belongs to; in an AI game `user_game_id` names that. */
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
  /** 0 until it is judged. */
  ok_status: Flag | boolean;
  childen?: QuestionOption[];
  /** The word with blanks for missing letters, and with those that were typed. */
  org_word?: string;
  questionWord?: string;
  submit_answer?: string;
  /** The seconds that were left. */
  current_time?: number;
}

/** A set of questions that the player is at. A match has `matchInfo`, an AI game the other two. */
export interface GameTopicData {
  matchInfo?: MatchInfo;
  gameInfo?: HubGame;
  userGameInfo?: AiPointsGame;
  questionList: QuestionItem[];
  /** The question to show next. */
  topicIndex: number;
}

/** All questions of one kind, as a set is handed in. */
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
