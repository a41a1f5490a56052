import type { GameMode, GroupInfo, SeatInfo } from '../rooms.ts';
import type { FinalPhase, GroupGameId, RefereeStatusMessage } from '../finals.ts';
import type { PointsAlias } from './points.ts';
import type { MatchInfo, WordAudio } from './stage.ts';
import type { Flag } from './user.ts';

/** Whether a pupil may play a final: 1 promoted, 0 not, -1 withdrawn. */
export type Promotion = -1 | 0 | 1;

/** The match of a final in which a pupil has a seat. It has no host: its `user_id` is 0. */
export interface FinalGroup extends GroupInfo {
  game_mode: GameMode;
}

/** A final as its entry page shows it to one pupil. */
export interface FinalInfo {
  promotion_status: Promotion;
  /** Status 2 is also for those who have played, while the stage goes on for others. */
  match_info: MatchInfo & { en_name: string };
  grades_info: { title: string };
  /** Who plays, where it is not the user: in a series, whoever has checked in with him last. */
  player_info?: { user_name: string; grade: string };
  /** Missing for whoever cannot sit down: he has played, or not reached the stage, or needs the referee's code. */
  group_info?: FinalGroup;
}

/** A group match as the device of one pupil shows it. The last frame rides beside it. */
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
  /** What this pupil has typed so far. */
  pcjj_inputting_content: string;
  /** 1: he has submitted it. */
  is_submit?: Flag;
  game_info: { id: GroupGameId; game_alias: PointsAlias };
  /** Who is called up, or this pupil himself where all answer at once. */
  answer_user_data?: CalledPlayer;
}

export interface CalledPlayer {
  /** The login of his device. */
  user_id: number;
  username: string;
  race_no: number;
  skin: string;
  word: string;
  word_audio: WordAudio;
  /** Takes the place of a word that the referee has changed. */
  reset_word?: string;
  reset_word_audio?: WordAudio;
  /** The pieces of the word, in mixed order. */
  word_split?: string[];
}

/** A championship as its page asks for it. The last frame rides beside it. */
export interface ChampionshipRecord {
  is_finished: Flag;
  /** What this pupil has typed so far in his own turn. */
  pcjj_inputting_content: string;
  /** Seconds for one word. */
  test_time_length: number;
  zubieName: string;
  zubieEnName: string;
}

/** Members that a record carries beside `data`: the last frame, for whoever comes back in the middle. */
export interface LastFrame<Frame = RefereeStatusMessage> {
  ws_info?: Frame;
}

/** A seat in the list of the promoted. */
export interface RankedSeat extends SeatInfo {
  /** 0 when nobody has won. */
  ranking: number;
}

/** What a pupil did in a group match. */
export interface SeatResult {
  name: string;
  /** The points of this match, and those of the whole event. */
  point: number;
  total_point: number;
  /** 1 promoted, 2 not promoted, 0 not decided yet. */
  is_promotion: 0 | 1 | 2;
  round_list: { round_name: string; word: string; answer: string; point: number; is_submit: Flag }[];
}
