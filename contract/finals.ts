import type { MatchType } from './records/event.ts';
import type { RankedSeat } from './records/final.ts';
import type { PointsAlias } from './records/points.ts';
import type { Numeric } from './records/room.ts';
import type { WordAudio } from './records/stage.ts';
import type { GameMode } from './rooms.ts';

/** The last stages of events, which a referee leads. Their sockets connect to the match server. */
export const finalTypes = ['wzbzbs', 'ryjfs', 'wzzbs'] as const satisfies MatchType[];
export type FinalType = (typeof finalTypes)[number];

/** In a group match either one pupil at a time is called up ("wzbzbs"), or all answer at once ("ryjfs"). */
export type GroupMatchType = Exclude<FinalType, 'wzzbs'>;

export const finalMode: GameMode = '拼词竞技|联机模式';

export type FinalPhase = 'INIT' | 'USER_PREPARE' | 'ANSWERING' | 'RESULT';

/** How answers are given in a group match: typed, or put together from the word's pieces or its letters. */
export const groupGameIds = { pcjj3: 10010, xcpc: 10012, lxpc: 10015 } as const satisfies Partial<
  Record<PointsAlias, number>
>;
export type GroupGameAlias = keyof typeof groupGameIds;
export type GroupGameId = (typeof groupGameIds)[GroupGameAlias];

/** The clips of a word in a group match. A device requests a clip, and plays it when the server says so. */
export type ClipCode = 'play_word_click' | 'play_definition' | 'play_sentence' | 'play_part_of_speech';

/** The commands that a pupil's device sends in a group match. */
export type DeviceCommand = `${GroupMatchType}_${'input_content' | 'submit_answer' | ClipCode}`;

export interface RefereeAppMessage {
  ver: 2;
  series_ws?: 1;
  type: 'app';
  content: DeviceCommand | '#取消准备#' | '#游戏开始#' | 'bind_answer_device';
  group_id: Numeric;
  user_id?: Numeric;
  data?: { word: string; content?: string; input_content?: string; device_no?: string };
}

export type RefereeClip =
  'WORD_REFEREE' | 'DEFINITION_REFEREE' | 'SENTENCE_REFEREE' | 'PART_OF_SPEECH_REFEREE';
type RefereeVerdict = 'RESET_REFEREE' | 'FINAL_ROUND_END_REFEREE' | 'PROMOTED_REFEREE' | 'UNPROMOTED_REFEREE';

/** The codes of group match frames. A frame can contain several: devices search its text for each of them. */
export type RefereeCode =
  | `${GroupMatchType}_${'user_prepare' | 'start_answer' | 'play_word' | 'current_round_done' | ClipCode}`
  | 'ryjfs_group_prepare'
  | 'prepare_downtime'
  | 'answer_downtime'
  | 'match_done'
  | '结束比赛'
  | '播放错误音频提示start'
  | '播放错误音频提示end'
  | '播放正确音频提示end'
  | RefereeClip
  | RefereeVerdict;

/** A frame that the server pushes in a group match. */
export interface RefereeStatusMessage {
  content?: string;
  game_status?: FinalPhase;
  /** How the next word is answered. */
  game_alias?: PointsAlias;
  downtime?: number;
  total_second?: number;
  _word_info?: { word: string; error_url2: string; word_audio: WordAudio };
  /** With the referee's clips: JSON text of `{ answer_status: 2 }`, for the group with this number. */
  playItem?: string;
  group_id?: number;
  data?: { user_id: number };
}

/** The tags that only a championship's frames have, beside those of rooms. */
export type ChampionshipTag =
  '启动倒计时' | 'play_partofspeech' | '晋级名单已出，结束比赛' | RefereeClip | RefereeVerdict;

export interface ChampionshipFields {
  _round_tag_name?: string;
  /** The end of the speller's time, and the current time: seconds since 1970 by the server's clock. */
  time_plus_60?: number;
  server_time?: number;
  /** The promoted players, the player whom the referee has judged, or the address of the referee's clip. */
  data?: RankedSeat[] | { user_id: number } | string;
}
