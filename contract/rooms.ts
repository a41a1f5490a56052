import type { GameAlias } from './records/game.ts';
import type { Flag } from './records/user.ts';

/** The room server listens here, at the address that the app's settings name. */
export const roomServerPort = 9999;

/** It ends a connection with this code when the player has no seat in the room, or the room is gone. */
export const noSeatCode = 4403;

/** The room check answers with this code when the room has a password and none was given: the page then asks for it. */
export const passwordWantedCode = 402;

export type PlayMode = '联机模式' | '训练模式';

/** The game's Chinese name and the mode: it begins every command and marks every frame of a room. */
export type GameMode = `${string}|${PlayMode}`;

/** One room, as the lobby and the creation pages hand it to the game page in `group_info`. */
export interface GroupInfo {
  id: number;
  game_id: number;
  /** The host. */
  user_id: number;
  people_num: number;
  groupname: string;
  avatar?: string;
  sign?: string;
  /** The level group in Chinese and English. */
  zubieName?: string;
  zubieEnName?: string;
  /** 0 while the room is open or in play. */
  is_finished: Flag;
}

export interface SeatInfo {
  id: number;
  user_id: number | '';
  username: string;
  avatar?: string;
  /** 0 not ready, 1 ready, 3 during the start countdown, 100 finished. */
  status: number;
  sort?: number;
  yes_num?: number;
  /** Seconds, word and answer of each answered word, joined by ":". */
  answer_list?: string[];
  ok_status?: Flag;
  is_submit?: Flag;
  is_promotion?: Flag;
  answer?: string;
  /** 1 marks the winner. */
  yousheng?: Flag;
  online?: Flag;
}

/** One word of a room's list. */
export interface TestWord {
  word: string;
  /** Whose turn it is; 0 is a robot. */
  user_id?: number;
  ok_status?: Flag;
}

/** What the player does. `content` is the game mode, "#", a verb, "#", and perhaps "-" and a payload. */
export interface ChatMessage {
  type: 'chatMessage';
  data: {
    mine: { username: string; avatar: string; id: number; mine: true; type: 'group'; content: string };
    to: {
      id: number;
      user_id: number;
      avatar?: string;
      sign?: string;
      groupname: string;
      name: string;
      type: 'group';
    };
  };
}

export interface HeartbeatMessage {
  game?: GameAlias;
  heartbeat?: 0;
  type: 'heartbeat';
  /** Seconds since 1970, with a fraction; the server sends it back. */
  start_time?: number;
}

/**
 * What the room server pushes. `content` holds the game mode and one or more tags, which pages find by
 * containment; the other fields ride beside it when they matter. Clocks count the seconds that have passed.
 */
export interface RoomFrame {
  content: string;
  _total_user_info?: (SeatInfo | null)[] | Record<string, SeatInfo>;
  _test_wordlist?: TestWord[];
  _currentWordIndex?: number | string;
  _round?: number | string;
  /** 1 waiting, 2 start requested, 3 start countdown, above 3 in play, 5 answering closed, 100 finished. */
  _gameStatus?: number;
  _downtime3?: number;
  _downtime60?: number;
  _ok_status?: Flag;
  /** What the player whose turn it is has typed so far; whoever enters in the middle of a word needs it. */
  _inputting_content?: string;
  _target_user_id?: number;
  _tip_close_time?: number;
  _tip_round?: number;
  _zubieName?: string;
  _zubieEnName?: string;
  _word_info?: { word: string; error_url2: string };
  _best_user_info?: { user_id: number; yes_num: number };
}
