import type { MatchType } from './records/event.ts';
import type { RankedSeat } from './records/final.ts';
import type { PointsAlias } from './records/points.ts';
import type { Numeric } from './records/room.ts';
import type { WordAudio } from './records/stage.ts';
import type { GameMode } from './rooms.ts';

/** The last stages of events, which a referee leads. Their lines go to the match server. */
export const finalTypes = ['wzbzbs', 'ryjfs', 'wzzbs'] as const satisfies MatchType[];
export type FinalType = (typeof finalTypes)[number];

/** In a group match one pupil after the other is called up ("wzbzbs"), or all answer at once ("ryjfs"). */
export type GroupMatchType = Exclude<FinalType, 'wzzbs'>;

export const finalMode: GameMode = '拼词竞技|联机模式';

export type FinalPhase = 'INIT' | 'USER_PREPARE' | 'ANSWERING' | 'RESULT';

/** How the answers of a group match are given: typed, or laid out of the word's pieces or its letters. */
export const groupGameIds = { pcjj3: 10010, xcpc: 10012, lxpc: 10015 } as const satisfies Partial<
  Record<PointsAlias, number>
>;
export type GroupGameAlias = keyof typeof groupGameIds;
export type GroupGameId = (typeof groupGameIds)[GroupGameAlias];

/** What can be heard about a word in a group match. Devices ask for it, and play it when the server says so. */
export type ClipCode = 'play_word_click' | 'play_definition' | 'play_sentence' | 'play_part_of_speech';

/** What the device of a pupil tells in a group match. */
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

/** What a frame of a group match tells. One frame can hold several codes, and devices find them by containment. */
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

/** What the server pushes in a group match. */
export interface RefereeStatusMessage {
  content?: string;
  game_status?: FinalPhase;
  /** How the next word is answered. */
  game_alias?: PointsAlias;
  downtime?: number;
  total_second?: number;
  _word_info?: { word: string; error_url2: string; word_audio: WordAudio };
  /** The clips of the referee: JSON text of `{ answer_status: 2 }`, for the group with this number. */
  playItem?: string;
  group_id?: number;
  data?: { user_id: number };
}

/** What the frames of a championship tell beside the tags of rooms. */
export type ChampionshipTag =
  '启动倒计时' | 'play_partofspeech' | '晋级名单已出，结束比赛' | RefereeClip | RefereeVerdict;

export interface ChampionshipFields {
  _round_tag_name?: string;
  /** When the speller's time is over, in seconds since 1970 by the clock of the server, which `server_time` tells. */
  time_plus_60?: number;
  server_time?: number;
  /** The list of the promoted, whom the referee has judged, or the address of his clip. */
  data?: RankedSeat[] | { user_id: number } | string;
}
