import type { ChampionshipFields, ChampionshipTag } from './finals.ts';
import type { GameAlias } from './records/game.ts';
import type { WordAudio } from './records/stage.ts';
import type { Flag } from './records/user.ts';

/** The room server listens here, at the address that the app's settings name. */
export const roomServerPort = 9999;
/** The same on the app's own port, for browsers that came over https. */
export const roomServerPath = '/servers/rooms';

/** It ends a connection with this code when the player has no seat in the room, or the room is gone. */
export const noSeatCode = 4403;

/** The hall where the game of word origins lets strangers of all levels meet. */
export const originsHall = 100;

/** The room check answers with this code as long as the right password is missing: the page then asks for it. */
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
  /** Its players were matched: nobody can be invited, and the match begins by itself. */
  is_matched?: 1;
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
  word_audio?: WordAudio;
  /** In a championship: the seat of its speller, and JSON text of a list with what he has submitted. */
  user_group_id?: number;
  spell_record?: string;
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
  /** The character that the wanted half completes. */
  whole?: string;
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
  play_partofspeech: [];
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
  game?: GameAlias | 'wzzbs_game';
  heartbeat?: 0;
  type: 'heartbeat';
  /** Seconds since 1970, with a fraction; the server sends it back. */
  start_time?: number;
}

/** The clocks of rounds, by the seconds that their tags and fields name. */
export type RoundClock = 45 | 60 | 120 | 180;

/**
 * What a frame tells. Whoever sends a tag and whoever reacts to it name it here, so that neither can change it alone.
 * Some are followed by a value, and some hold another one.
 */
export type RoomTag =
  // The room
  | `#进入房间#${string}`
  | '#准备就绪#'
  | '#取消准备#'
  | '要踢的人'
  | '退出房间'
  | '离开房间'
  | '解散房间'
  | '#3秒倒计时#'
  // Rounds
  | '本轮信息：轮次'
  | `#${RoundClock}秒前3秒倒计时${'' | 'start' | 'end'}`
  | '#比赛进行中#'
  | '该轮结束'
  | '当前轮次信息展示:true'
  | '当前轮次信息展示:false'
  | '#即将切换至下一轮start#'
  | '#4秒倒计时#'
  | '#即将切换至下一轮end#'
  // Clocks of single words and games
  | '重置时间'
  | '#30秒倒计时#'
  | '#60秒倒计时#'
  | '#120秒倒计时#'
  | '20秒倒计时'
  | '#该轮时间到#'
  // What is heard and shown
  | 'play_word'
  | 'play_word#start'
  | 'play_word#end'
  | 'play_pinyin'
  | 'play_definition'
  | 'play_sentence'
  | '#播放第一遍word#'
  | '#播放第二遍word#'
  | '播放错误音频提示start'
  | '播放错误音频提示end'
  | '#即将开始此轮比赛#'
  | `#显示:线索${1 | 2 | 3}`
  // The buzz
  | '#抢答前的3秒倒计时#'
  | '重新抢答'
  | '【抢答成功】'
  | '提问start成功'
  | '提问end成功'
  // Answers
  | `keydown_${string}`
  | `delKey_${string}`
  | 'submit'
  | '提交答案'
  | '系统自动提交'
  | '#机器人提交答案#'
  | '#其他真人提交答案#'
  | '【个人作答】答题结束'
  | '题已答完'
  | '【操作成功】'
  | '【选择正确，开始拼写】'
  | '【选择错误，对方开始选择】'
  | '【选择错误，重新开始抢答】'
  | '【提交拼词错误，对方开始选择】'
  | '【回答正确】'
  | '【回答错误】'
  | '【已作答:回答错误】'
  | '【未作答:回答错误】'
  | '【5秒内未作答】'
  | '【20秒内未作答】'
  | `#字母单拼结果#${string}`
  | '#单词整拼公布#'
  // The end
  | '#比赛结束#'
  | '比赛结束：冠军出来啦'
  | '#比赛统计#'
  | '最优答案，游戏结束'
  // Matching halls
  | `#进入候车大厅#${string}`
  | '#离开候车大厅#'
  | '30秒匹配倒计时'
  | '匹配成功，创建游戏房间并进入'
  | ChampionshipTag
  | SpareTag;

/** Pages understand these too. This server has no occasion to send them. */
type SpareTag =
  | '单词不够，无法比赛'
  | '未抽到单词数据，无法继续进行比赛，即将结束比赛'
  | '单词数据不够，无法继续进行比赛，即将结束比赛'
  | '请求轮次答题信息列表异常'
  | '机器人单词全拼'
  | '本轮数据统计中'
  | '完成比赛'
  | '无法分出胜负'
  | '点击锁:true'
  | '点击锁:false'
  | '#播放第一遍#';

/** One frame can tell several things, or nothing beside its fields. */
export type RoomTags = RoomTag | '' | readonly RoomTag[];

/**
 * What the room server pushes. `content` holds the game mode and one or more tags, which pages find by
 * containment; the other fields ride beside it when they matter. Clocks (`_downtime` and a number) count the seconds
 * that have passed, unless it says otherwise. In games with rounds every frame carries all that its page shows.
 */
export interface RoomFrame extends TurnFields, QuestionFields, ChampionshipFields {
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
  /** Counts the turns: what a page has typed belongs to one of them. */
  _turn?: number;
  /** Words for this player: why an answer does not count, or why he may not buzz yet. */
  _note?: string;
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
