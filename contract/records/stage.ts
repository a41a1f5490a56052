import type { EventDetails } from './event.ts';
import type { AiPointsGame } from './points.ts';
import type { Numeric } from './room.ts';
import type { Flag } from './user.ts';

/** The games that are played alone against the clock. */
export type TimedAlias = 'jspc' | 'hysc' | 'cytz' | 'jggpc' | 'xspc';

interface Clip {
  url: string;
}

/** What can be heard about a word. */
export type WordAudio = Partial<
  Record<'word' | 'reading' | 'definition' | 'sentence' | 'part_of_speech' | 'error', Clip>
>;

/** One word of a timed game. Which of the further fields are there depends on the game. */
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

/** Where a player is in a timed game. */
export interface GamePlace {
  /** 0 waiting, 1 running, 2 done. */
  status: 0 | 1 | 2;
  /** The word to answer next; below 0 the game has not begun. */
  current_index: number;
  /** The seconds that are left of a game with one clock for all of it; 0 is the full time. */
  current_time?: number;
}

/** One game of a stage, as it waits in `ai_gameObject` for the page that plays it. */
export interface MatchGame extends GamePlace {
  id: Numeric;
  game_alias: TimedAlias;
  /** The game's name: in a stage, and in an AI game. */
  name: string;
  en_name: string;
  game_name?: string;
  /** Seconds for the whole game or for each word. */
  test_time_length: number;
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

  /** What the device adds while it keeps the game: the match of a stage, and the words found in a grid. */
  match_id?: string;
  found?: string[];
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

/** A round that a match shows in its lobby. */
export interface MatchRound {
  /** The name of a picture. */
  icon: string;
  name: string;
  en_name: string;
  /** 0 waiting, 1 running, 2 done. */
  status: 0 | 1 | 2;
  /** 1: the round that the player is at. */
  user_round_info?: { status: 0 | 1 | 2 };
}

/** What a lobby is told of its match, and of the player in it. */
export interface MatchReply<Game> {
  match_info: MatchInfo;
  event_info: EventDetails;
  event_name: string;
  /** The player's number, and his grade group. */
  race_no: string;
  grades_info: { title: string };
  /** 1: the player has reached this stage. */
  promotion_status: Flag;
  /** In a points round, all at status 2 when the player has handed in his answers. */
  round_list: MatchRound[];
  all_game_list: Pick<MatchGame, 'game_alias' | 'name'>[];
  /** The player's own games with their words, in the order of play. */
  game_list: Game[];
  /** The same games as the stage menu reads them: 0 and 5 are still to be played. */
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

/** What a player wants to practise alone. */
export interface AiGameRequest {
  /** The id of the AI game in the hub's list. */
  game_id: Numeric;
  test_word_num: number;
  ciku_ids: string;
  /** Says "other" for official libraries too. */
  ciku_type: 'other';
  /** Ratings joined by commas; official libraries have none. */
  ciku_ratings: string;
  zubieName: string;
  zubieEnName: string;
}

export interface AiGameReply {
  /** One timed game, or the games of a set of questions; the id of the first is that of the whole. */
  game_list: (MatchGame | AiPointsGame)[];
  /** Seconds for each question of a set. */
  test_time_length2: number;
}
