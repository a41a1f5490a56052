import type { Numeric } from './room.ts';

/** The games that are played alone against the clock. */
export type TimedAlias = 'jspc' | 'hysc' | 'cytz' | 'jggpc' | 'xspc';

interface Clip {
  url: string;
}

/** One word of a timed game. Which of the further fields are there depends on the game. */
export interface StageWord {
  word: string;
  word_audio?: Partial<
    Record<'word' | 'reading' | 'definition' | 'sentence' | 'part_of_speech' | 'error', Clip>
  >;
  /** A label that is shown for all words of speed spelling. */
  categorize_or_contain?: string;
  /** Four words and the number of the misspelt one, from 1 to 4. */
  item?: Numeric;
  item_1?: string;
  item_2?: string;
  item_3?: string;
  item_4?: string;
  /** With the four above, the nine letters of a grid, row by row: no. 4 is the centre. */
  item_0?: string;
  item_5?: string;
  item_6?: string;
  item_7?: string;
  item_8?: string;
  /** What the first and the second clue show, a cell for each letter: "_" is a blank. */
  line_1?: string[];
  line_2?: string[];
  /** The part of speech. */
  line_3?: string;
}

/** One game of a stage, as it waits in `ai_gameObject` for the page that plays it. */
export interface MatchGame {
  id: Numeric;
  game_alias: TimedAlias;
  /** 0 waiting, 1 running, 2 done. */
  status: 0 | 1 | 2;
  /** The game's name: in a stage, and in an AI game. */
  name: string;
  en_name: string;
  game_name?: string;
  /** Seconds for the whole game or for each word. */
  test_time_length: number;
  /** The word to answer next; below 0 it is the first. */
  current_index: number;
  /** The seconds that were left of a game that goes on; 0 is the full time. */
  current_time?: number;
  /** What the words of a game have in common, such as their origin. */
  word_label?: string;
  test_wordlist: StageWord[];
  /** 1: the game that the player is at. */
  user_round_info?: { status: 0 | 1 | 2 };

  /** In a stage: the player's room, and his grade group in English and Chinese. */
  group_id?: Numeric;
  group_info?: { id: Numeric; game_mode: string; zubieEnName: string };
  grades_info?: { title: string };
  /** In an AI game: the library that was chosen. */
  zubieName?: string;
  zubieEnName?: string;
}

/** One answer in a timed game that is played alone, as the device has judged it. */
export interface StageAnswer {
  current_index: number;
  /** The seconds that were left on the countdown. */
  current_time: number;
  /** "未作答" when there is none. */
  submit_answer: string;
  wordUrl?: string;
  ok_status: 0 | 1 | boolean;
  /** The device's clock in milliseconds. */
  submit_time: number;
}

/** A match as its pages show it. */
export interface MatchInfo {
  id: Numeric;
  name: string;
  /** 0 not started, 1 running, 2 finished. */
  status: 0 | 1 | 2;
  grade_name?: string;
  grade_en_name?: string;
}

/** What a lobby shows of a stage, and the player's own games in it. */
export interface StageInfo {
  match_info: MatchInfo;
  /** 1: the player has reached this stage. */
  promotion_status: 0 | 1;
  all_game_list: Pick<MatchGame, 'game_alias' | 'name'>[];
  game_list: MatchGame[];
}
