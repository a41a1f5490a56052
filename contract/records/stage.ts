import type { EventDetails } from './event.ts';
import type { AiPointsGame } from './points.ts';
import type { Numeric } from './room.ts';
import type { Flag } from './user.ts';

/** The games for one player against the clock. */
export type TimedAlias = 'jspc' | 'hysc' | 'cytz' | 'jggpc' | 'xspc';

interface Clip {
  url: string;
}

/** The clips of a word. */
export type WordAudio = Partial<
  Record<'word' | 'reading' | 'definition' | 'sentence' | 'part_of_speech' | 'error', Clip>
>;

/** One word of a timed game. Which of the optional fields are present depends on the game. */
export interface StageWord {
  word: string;
  word_audio?: WordAudio;
  /** A label that is shown for all words of speed spelling. */
  categorize_or_contain?: string;
  /** Four words and the number of the misspelt one, from 1 to 4. */
  item?: Numeric;
  item_1?: string;
  item_2?: string;
  item_3?: string;
  item_4?: string;
  /** Together with the four fields above, the nine letters of a grid, row by row. `item_4` is the centre. */
  item_0?: string;
  item_5?: string;
  item_6?: string;
  item_7?: string;
  item_8?: string;
  /** The first and the second clue, with one cell for each letter; "_" is a blank. */
  line_1?: string[];
  line_2?: string[];
  /** The part of speech. */
  line_3?: string;
}

/** A player's progress in a timed game. */
export interface GamePlace {
  /** 0 waiting, 1 running, 2 done. */
  status: 0 | 1 | 2;
  /** The index of the next word; below 0 before the start. */
  current_index: number;
  /** The seconds left, in games with one clock for all words; 0 means the full time. */
  current_time?: number;
}

/** One game of a stage. `ai_gameObject` holds the game for the page that plays it. */
export interface MatchGame extends GamePlace {
  id: Numeric;
  game_alias: TimedAlias;
  /** The game's name: `name` in a stage, `game_name` in an AI game. */
  name: string;
  en_name: string;
  game_name?: string;
  /** Seconds for the whole game or for each word. */
  test_time_length: number;
  /** A property that all words of the game share, such as their origin. */
  word_label?: string;
  test_wordlist: StageWord[];
  /** Status 1: the player's current game. */
  user_round_info?: { status: 0 | 1 | 2 };

  /** Only in a stage: the player's room, and the grade group in English and Chinese. */
  group_id?: Numeric;
  group_info?: { id: Numeric; game_mode: string; zubieEnName: string };
  grades_info?: { title: string };
  /** Only in an AI game: the chosen library. */
  zubieName?: string;
  zubieEnName?: string;

  /** Added by the device while it stores the game: the match of the stage, and the words found in a grid. */
  match_id?: string;
  found?: string[];
}

/** One answer in a timed game, as the device has judged it. */
export interface StageAnswer {
  current_index: number;
  /** The seconds left on the countdown. */
  current_time: number;
  /** "未作答" without an answer. */
  submit_answer: string;
  wordUrl?: string;
  ok_status: 0 | 1 | boolean;
  /** The time by the device's clock, in milliseconds. */
  submit_time: number;
}

export interface MatchInfo {
  id: Numeric;
  name: string;
  /** 0 not started, 1 running, 2 finished. */
  status: 0 | 1 | 2;
  grade_name?: string;
  grade_en_name?: string;
}

/** A round in the list of a match's lobby. */
export interface MatchRound {
  /** The name of a picture. */
  icon: string;
  name: string;
  en_name: string;
  /** 0 waiting, 1 running, 2 done. */
  status: 0 | 1 | 2;
  /** Status 1: the player's current round. */
  user_round_info?: { status: 0 | 1 | 2 };
}

/** The data of a match's lobby, with the state of the player who asks. */
export interface MatchReply<Game> {
  match_info: MatchInfo;
  event_info: EventDetails;
  event_name: string;
  /** The player's start number, and the grade group. */
  race_no: string;
  grades_info: { title: string };
  /** 1: the player has reached this stage. */
  promotion_status: Flag;
  /** In a points round, all have status 2 after the player has submitted the answers. */
  round_list: MatchRound[];
  all_game_list: Pick<MatchGame, 'game_alias' | 'name'>[];
  /** The player's own games with their words, in the order of play. */
  game_list: Game[];
  /** The same games for the stage menu. Games with status 0 or 5 are still to be played. */
  checked_game_list: { alias: TimedAlias; user_game_status: number }[];
}

export type StageInfo = MatchReply<MatchGame>;

/** One of the organiser's own word libraries. */
export interface OfficialLibrary {
  id: string;
  name: string;
  enName: string;
  type: 'orlent';
}

/** The request for an AI game. */
export interface AiGameRequest {
  /** The id of the AI game in the hub's list. */
  game_id: Numeric;
  test_word_num: number;
  ciku_ids: string;
  /** "other" for official libraries, too. */
  ciku_type: 'other';
  /** Ratings joined by commas; official libraries have none. */
  ciku_ratings: string;
  zubieName: string;
  zubieEnName: string;
}

export interface AiGameReply {
  /** One timed game, or the games of a set of questions. The first game's id is also the id of the whole set. */
  game_list: (MatchGame | AiPointsGame)[];
  /** Seconds for each question of a set. */
  test_time_length2: number;
}
