import type { GameMode, GroupInfo, SeatInfo } from '../rooms.ts';
import type { FinalPhase, GroupGameId, RefereeStatusMessage } from '../finals.ts';
import type { PointsAlias } from './points.ts';
import type { MatchInfo, WordAudio } from './stage.ts';
import type { Flag } from './user.ts';

/** Whether a pupil may play a final: 1 promoted, 0 not, -1 withdrawn. */
export type Promotion = -1 | 0 | 1;

/** The match of a final in which the pupil has a seat. It has no host: its `user_id` is 0. */
export interface FinalGroup extends GroupInfo {
  game_mode: GameMode;
}

/** A final as its entry page shows it to one pupil. */
export interface FinalInfo {
  promotion_status: Promotion;
  /** Status 2 also when only this pupil is done and the stage goes on for others. */
  match_info: MatchInfo & { en_name: string };
  grades_info: { title: string };
  /** The player, when it is not the logged-in user: in a series event, the one who checked in last on this account. */
  player_info?: { user_name: string; grade: string };
  /** Missing when the pupil gets no seat: he has played, has not reached the stage, or needs the referee's code. */
  group_info?: FinalGroup;
}

/** A group match as one pupil's device shows it. The response also has the last frame. */
export interface GroupMatchRecord {
  group_name: string;
  match_name: string;
  round_tag_name: string;
  event_id: number;
  is_resurrection_event: Flag;
  zubieName: string;
  zubieEnName: string;
  /** Seconds for one word. */
  test_time_length: number;
  game_status: FinalPhase;
  /** The letters that this pupil has typed so far. */
  pcjj_inputting_content: string;
  /** 1: the pupil has submitted the answer. */
  is_submit?: Flag;
  game_info: { id: GroupGameId; game_alias: PointsAlias };
  /** The pupil who is called up. Where all answer at once, always the pupil who asks. */
  answer_user_data?: CalledPlayer;
}

export interface CalledPlayer {
  /** The user who is logged in on the pupil's device. */
  user_id: number;
  username: string;
  race_no: number;
  skin: string;
  word: string;
  word_audio: WordAudio;
  /** Replaces `word` when the referee has changed the word. */
  reset_word?: string;
  reset_word_audio?: WordAudio;
  /** The pieces of the word, in mixed order. */
  word_split?: string[];
}

/** A championship as its page shows it. The response also has the last frame. */
export interface ChampionshipRecord {
  is_finished: Flag;
  /** The letters that this pupil has typed so far in his own turn. */
  pcjj_inputting_content: string;
  /** Seconds for one word. */
  test_time_length: number;
  zubieName: string;
  zubieEnName: string;
}

/** A member beside `data` in the response: the last frame, for pages that open during the match. */
export interface LastFrame<Frame = RefereeStatusMessage> {
  ws_info?: Frame;
}

/** A seat in the list of promoted players. */
export interface RankedSeat extends SeatInfo {
  /** 0 when there is no winner. */
  ranking: number;
}

/** A pupil's result in a group match. */
export interface SeatResult {
  name: string;
  /** The points of this match. A final counts alone, so both are the same. */
  point: number;
  total_point: number;
  /** 1 promoted, 2 not promoted, 0 not decided yet. */
  is_promotion: 0 | 1 | 2;
  round_list: { round_name: string; word: string; answer: string; point: number; is_submit: Flag }[];
}
