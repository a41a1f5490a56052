import type { MatchType } from './event.ts';
import type { PointsAlias } from './points.ts';
import type { StageWord, TimedAlias } from './stage.ts';
import type { Flag } from './user.ts';

/** A question as one player answered it. What else is there depends on the kind of game. */
export interface AnswerRow extends Omit<StageWord, 'word_audio'> {
  wordUrl: string;
  /** Empty when there is none; for pictures their address, for misspelt words their number, "&" and the spelling. */
  submit_answer: string;
  success_item: string;
  ok_status: Flag;
  /** What a right answer earns. */
  point: number;
  /** 1: the player got as far as to answer it. */
  is_submit: Flag;
}

export interface ResultSection {
  game_alias: TimedAlias | PointsAlias;
  game_short_name: string;
  user_answer: AnswerRow[];
}

/** What a player did in a match. */
export interface StageResult {
  match_type: MatchType;
  user_match_info: { point: number };
  user_event_info: { username: string };
  grades_info: { title: string };
  user_answer: ResultSection[];
}

/** What a player did in an AI game. */
export interface AiResult {
  game_info: { alias: TimedAlias | PointsAlias; short_name: string; en_name: string };
  user_answer: ResultSection[];
}
