import type { GameAlias } from '../games.ts';
import type { Flag } from './user.ts';

/** One game of the game list. Pages pass it on as `game_info`. */
export interface GameInfo {
  id: number;
  /** The Chinese name: the key in `game_object` and the first half of the game mode text. */
  name: string;
  alias: GameAlias;
  en_name: string;
  short_name: string;
  max_people_num: number;
  /** 1: the games hub shows the game. */
  status: Flag;
  /** "in" is tagged "内测", any other text "公测". */
  test_type: string;
  offline_mode_status: Flag;
  pipei_mode_status: Flag;
  /** "zinesports" is an AI game of the competition hub. */
  type: string;
  game_config_info: Record<string, unknown>;
}

/** The games of the game list that was loaded last, by their Chinese names. */
export type GameMap = Record<string, GameInfo>;

/** An invitation that the web page for invited friends puts on the clipboard. */
export interface InviteClipboardData {
  gameMode: string;
  h5: number | string;
  path: string;
  gameInfo: GameInfo;
  roomNum: number | string;
}
