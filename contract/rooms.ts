import type { GameAlias } from './records/game.ts';
import type { Flag } from './records/user.ts';

/** The room server listens here, at the address that the app's settings name. */
export const roomServerPort = 9999;

/** It ends a connection with this code when the player has no seat in the room, or the room is gone. */
export const noSeatCode = 4403;

/** The hall where the game of word origins lets strangers of all levels meet. */
export const originsHall = 100;

/** The room check answers with this code when the room has a password and none was given: the page then asks for it. */
export const passwordWantedCode = 402;

export type PlayMode = '联机模式' | '训练模式';

/** The game's Chinese name and the mode: it begins every command and marks every frame of a room. */
export type GameMode = `${string}|${PlayMode}`;

/** One room, as the lobby and the creation pages hand it to the game page in `group_info`. */
export interface GroupInfo {
  /** From 100000 up. Smaller numbers are matching halls. */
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
  /** The words of games that need them before the start. */
  test_wordlist?: TestWord[];
  /** What the words have in common: a key of `typeList`, and its value. */
  test_attribute?: string;
  test_label?: string;
  /** The language that the words come from; "null" when they come from several. */
  cytz_originsName?: string;
  /** Who was best in a finished room. */
  _best_user_info?: BestPlayer;
  best_user_list?: BestPlayers;
}

export interface BestPlayer {
  user_id: number;
  yes_num: number;
}

/** Everybody who shares the first place. */
export interface BestPlayers {
  bast_user_ids: number[];
}

export interface SeatInfo {
  id: number;
  user_id: number | '';
  username: string;
  avatar?: string;
  /** 0 not ready, 1 ready, 3 during the start countdown, 100 finished. */
  status: number;
  sort?: number;
  /** Right answers so far: whoever has most of them wins, in the games that count them. */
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
  /** He will not come back; whoever is only offline may. */
  has_left?: Flag;
  /** Points for the words made of nine letters. */
  jggpc_point?: number;
  cytz_finished?: Flag;
}

/** One word of a room's list. */
export interface TestWord {
  word: string;
  /** Its place in the list, from 1. */
  no?: number;
  /** Whose turn it is; 0 is a robot. */
  user_id?: number;
  ok_status?: Flag;
  /** Its clips, for pages that do not make their addresses themselves. */
  word_audio?: Record<'word' | 'reading' | 'definition' | 'sentence' | 'error', { url: string }>;
}

/** What a round of a game is about: the word that is asked for, and what its page shows of it. */
export interface RoundItem extends TestWord {
  /** Clues: the word with all but its first letter as "_", then with one letter more, and its part of speech. */
  line_1?: string[];
  line_2?: string[];
  line_3?: string;
  /** Four words, one of them misspelt: `item` is its number, and `word` its right spelling. */
  item?: number;
  item_1?: string;
  item_2?: string;
  item_3?: string;
  item_4?: string;
  /** Nine letters row by row, `item_4` in the middle, and 9 when they make up one word. */
  item_0?: string;
  item_5?: string;
  item_6?: string;
  item_7?: string;
  item_8?: string;
  wordSize?: number;
  /** The clips of a character. */
  pinyinUrl?: string;
  definitionUrl?: string;
  sentenceUrl?: string;
}

/** One tile that a character can be made of. */
export interface TileChoice {
  value: string;
  /** True while it is picked. */
  status: boolean;
}

/**
 * What players say by its verb, and the fields of the payload, which travel joined by ":". Most begin with the seconds
 * left and the current word.
 */
export interface RoomCommands {
  进入房间: [userId: number];
  准备就绪: [];
  取消准备: [];
  游戏开始: [];
  踢人: [userId: number];
  /** The page's words as JSON. */
  解散房间: [words: string];
  退出房间: [words: string];
  离开房间: [words: string];

  play_word: [];
  play_definition: [];
  play_sentence: [];
  /** The fourth field is the word's place in the list or the round, in games that need it. */
  提交答案: [left: number, word: string, answer: string, place?: number];
  点击字母按键: [left: number, word: string, letter: string];
  删除字母按键: [left: number, word: string, rest: string];
  /** Each letter is judged at once. */
  点击字母按键并判断: [left: number, word: string, letter: string];
  /** A letter of a whole word, which is judged at its end. */
  点击字母按键不判断: [left: number, word: string, letter: string];

  /** The clip of the first word has ended. */
  答题开始: [];
  题已答完: [secondsUsed: number];
  时间到: [secondsUsed: number];

  抢答: [];
  /** Picks one of four words. */
  点击数字选项并判断: [place: number];
  /** All tiles that are picked after this, joined without a separator. */
  选中选项: [values: string];
  取消选项: [values: string];

  提问start: [];
  '提问完毕，ai思考中': [];
  AIend: [];
  提问end: [];

  /** In a matching hall, joined by "-". */
  进入候车大厅: [userId: number, level?: number];
  离开候车大厅: [];
}
export type RoomVerb = keyof RoomCommands;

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
 * containment; the other fields ride beside it when they matter. Clocks (`_downtime` and a number) count the seconds
 * that have passed, unless it says otherwise. In games with rounds every frame carries all that its page shows.
 */
export interface RoomFrame extends TurnFields, QuestionFields {
  content: string;
  _total_user_info?: (SeatInfo | null)[] | Record<string, SeatInfo>;
  _test_wordlist?: TestWord[];
  _currentWordIndex?: number | string;
  /** The word that a speed speller has reached; -1 before the start. */
  _current_index?: number;
  _round?: number | string;
  /** 1 waiting, 2 start requested, 3 start countdown, above 3 in play, 5 answering closed, 100 finished. */
  _gameStatus?: number;
  _ok_status?: Flag;
  _target_user_id?: number;
  _tip_close_time?: number;
  _tip_round?: number;
  _zubieName?: string;
  _zubieEnName?: string;
  _word_info?: { word: string; error_url2: string; word_audio?: TestWord['word_audio'] };
  _best_user_info?: BestPlayer;
  _best_user_list?: BestPlayers;
  /** The room that a matching hall has made for those who waited there. */
  _group_info?: GroupInfo;

  _downtime3?: number;
  _downtime4?: number;
  /** Waiting for others in a matching hall: 10 seconds. */
  _downtime30?: number;
  _downtime45?: number;
  _downtime60?: number;
  _downtime120?: number;
  _downtime180?: number;
}

/** Who may do something now. The two ids of a turn are empty while nobody has it. */
interface TurnFields {
  /** The player whose turn it is: 0 is a robot, which has a seat like everybody. */
  _user_id?: number | '';
  _user_group_id?: number | '';
  /** Who buzzed first for this word, also after the turn has passed. */
  _master_user_id?: number | '';
  _master_user_group_id?: number | '';
  /** "0" while everybody may buzz. */
  _quick_answer_status?: '0' | 1;
  /** The place of the turn holder's seat in the list, from 0. */
  _index?: number;
  /** 1 once the turn has passed to the other player. */
  _change_people_num?: number;
  /** Seconds left to act: for the next letter, pick or tile, for a word, and to buzz. */
  _downtime5?: number;
  _downtime20?: number;
  _qiangda3?: number;
  /** Which of the two clocks runs for a question-and-answer turn. */
  _downtime_type?: 5 | 20 | 0;
  /** What the player whose turn it is has typed so far; whoever enters in the middle of a word needs it. */
  _inputting_content?: string;
}

/** What is asked for. */
interface QuestionFields {
  /** The round's item, alone in a list. */
  _wordlist?: RoundItem[];
  /** The word that is asked for, or that was judged last. */
  _word?: string;
  /** What the turn holder has to give: one letter, or a whole word. */
  _answer?: string;
  _type_id?: number | string;
  _choice?: TileChoice[];
  /** How many picks make an answer, or the number of the right one; and what has been picked, 0 for nothing. */
  _item?: number;
  _select_item?: number;
  /** The given half of a character, "left,right": one of them is empty. */
  _question?: string;
  /** A spoken question is being asked, its answer is awaited, and how many there were. */
  _ask_status?: Flag;
  _ai_status?: Flag;
  _ask_num?: number;
  _answer_type?: string;
}
