import type { MatchType } from './event.ts';
import type { PointsAlias } from './points.ts';
import type { StageWord, TimedAlias } from './stage.ts';
import type { Flag } from './user.ts';

/** A question with a player's answer. Which other fields are present depends on the kind of game. */
export interface AnswerRow extends Omit<StageWord, 'word_audio'> {
  wordUrl: string;
  /** Empty without an answer. For a picture, its address; for a misspelt word, its number, "&" and the spelling. */
  submit_answer: string;
  success_item: string;
  ok_status: Flag;
  /** The points for a right answer. */
  point: number;
  /** 1: the player has submitted an answer to the question. */
  is_submit: Flag;
}

export interface ResultSection {
  game_alias: TimedAlias | PointsAlias;
  game_short_name: string;
  user_answer: AnswerRow[];
}

/** A player's result in a match. */
export interface StageResult {
  match_type: MatchType;
  user_match_info: { point: number };
  user_event_info: { username: string };
  grades_info: { title: string };
  user_answer: ResultSection[];
}

/** A player's result in an AI game. */
export interface AiResult {
  game_info: { alias: TimedAlias | PointsAlias; short_name: string; en_name: string };
  user_answer: ResultSection[];
}
