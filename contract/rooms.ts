import type { ChampionshipFields, ChampionshipTag } from './finals.ts';
import type { GameAlias } from './games.ts';
import type { WordAudio } from './records/stage.ts';
import type { Flag } from './records/user.ts';

/** The room server's port, on the host that the app's settings name. */
export const roomServerPort = 9999;
/** The room server's path on the app's own port, for browsers that have loaded the app over https. */
export const roomServerPath = '/servers/rooms';

/** The room server closes a socket with this code when the player has no seat or the room does not exist. */
export const noSeatCode = 4403;

/** The matching hall of the word origins game, which has one hall for players of all levels. */
export const originsHall = 100;

/** Code of the room check when the password is missing or wrong: the page then asks for the password. */
export const passwordWantedCode = 402;

export type PlayMode = '联机模式' | '训练模式';

/** The game's Chinese name and the mode. Every command and every frame of a room begins with this text. */
export type GameMode = `${string}|${PlayMode}`;

/** One room, as the lobby and the creation pages pass it to the game page in `group_info`. */
export interface GroupInfo {
  /** From 100000 up. Smaller ids belong to matching halls. */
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
  /** 1: the server has matched the players. Nobody can be invited, and the match begins without the host. */
  is_matched?: 1;
  /** The room's words, in games whose page needs them before the start. */
  test_wordlist?: TestWord[];
  /** A property that all words share: a key of `typeList`, and its value. */
  test_attribute?: string;
  test_label?: string;
  /** The words' language of origin; "null" when there are several. */
  cytz_originsName?: string;
  /** The best player of a finished room. */
  _best_user_info?: BestPlayer;
  best_user_list?: BestPlayers;
}

export interface BestPlayer {
  user_id: number;
  yes_num: number;
}

/** All players who share the first place. */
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
  /** Right answers so far. In games that count them, the player with the most wins. */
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
  /** 1: the player has left for good. A player who is only offline can come back. */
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
  /** The player whose turn it is; 0 is a robot. */
  user_id?: number;
  ok_status?: Flag;
  /** The word's clips, for pages that do not build the addresses themselves. */
  word_audio?: WordAudio;
  /** In a championship: the seat of the word's speller, and JSON text of a list with the submitted answer. */
  user_group_id?: number;
  spell_record?: string;
}

/** The subject of one round: the word that is asked for, and what the page shows about it. */
export interface RoundItem extends TestWord {
  /** Clues: the word with "_" for all letters but the first, then but the first two, and the part of speech. */
  line_1?: string[];
  line_2?: string[];
  line_3?: string;
  /** Four words, one of them misspelt: `item` is its number, and `word` its right spelling. */
  item?: number;
  item_1?: string;
  item_2?: string;
  item_3?: string;
  item_4?: string;
  /** Nine letters row by row, with `item_4` in the middle. `wordSize` is 9 when one word uses them all. */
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

/** A tile with one part of a character. */
export interface TileChoice {
  value: string;
  /** True while the tile is picked. */
  status: boolean;
}

/**
 * The players' commands by their verbs, with the fields of the payload, which are joined by ":". Most payloads begin
 * with the seconds left and the current word.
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

  /** Sent when the clip of the first word has ended. */
  答题开始: [];
  题已答完: [secondsUsed: number];
  时间到: [secondsUsed: number];

  抢答: [];
  /** Picks one of the four words. */
  点击数字选项并判断: [place: number];
  /** All tiles that are picked after this tap, joined without a separator. */
  选中选项: [values: string];
  取消选项: [values: string];

  提问start: [];
  '提问完毕，ai思考中': [];
  AIend: [];
  提问end: [];

  /** For matching halls. These payloads are joined by "-". */
  进入候车大厅: [userId: number, level?: number];
  离开候车大厅: [];
}
export type RoomVerb = keyof RoomCommands;

/** A player's command. `content` is the game mode, "#", a verb, "#", and optionally "-" and a payload. */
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

/** The lengths of the rounds' clocks, in seconds, as tags and field names contain them. */
export type RoundClock = 45 | 60 | 120 | 180;

/**
 * The tags of frames. The server and the pages both use this type, so that neither side can change a tag alone. Some
 * tags are followed by a value, and some contain a shorter tag.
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
  // Clips and clues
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

/** Tags that pages understand but this server never sends. */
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

/** A frame can have several tags, or none when only its fields matter. */
export type RoomTags = RoomTag | '' | readonly RoomTag[];

/**
 * A frame that the room server pushes. `content` holds the game mode and the tags, and pages search it for each tag.
 * The other fields are present when they matter. Fields named `_downtime` and a number are clocks: they count the
 * seconds that have passed, unless their comment says otherwise. In games with rounds, every frame carries the complete
 * state that its page shows.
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
  /** The room that the server has made for the players who waited in a matching hall. */
  _group_info?: GroupInfo;

  _downtime3?: number;
  _downtime4?: number;
  /** The wait in a matching hall, which takes 10 seconds. */
  _downtime30?: number;
  _downtime45?: number;
  _downtime60?: number;
  _downtime120?: number;
  _downtime180?: number;
}

/** Whose turn it is. The two ids are empty while no player has the turn. */
interface TurnFields {
  /** The player whose turn it is. 0 is a robot, which has a seat like any player. */
  _user_id?: number | '';
  _user_group_id?: number | '';
  /** The player who buzzed first for this word. The value stays when the turn passes to another player. */
  _master_user_id?: number | '';
  _master_user_group_id?: number | '';
  /** "0" while all players may buzz. */
  _quick_answer_status?: '0' | 1;
  /** The index of that player's seat in the list. */
  _index?: number;
  /** 1 once the turn has passed to the other player. */
  _change_people_num?: number;
  /** Seconds left: for the next letter, pick or tile; for a whole word; and to buzz. */
  _downtime5?: number;
  _downtime20?: number;
  _qiangda3?: number;
  /** Which of the two clocks is running in a question-and-answer turn. */
  _downtime_type?: 5 | 20 | 0;
  /** The number of the turn. A page uses it to drop what was typed in an earlier turn. */
  _turn?: number;
  /** A message to this player: why an answer does not count, or why he may not buzz yet. */
  _note?: string;
  /** What the player whose turn it is has typed so far, for pages that open in the middle of a word. */
  _inputting_content?: string;
}

/** The question of the round. */
interface QuestionFields {
  /** A list with one element: the item of the round. */
  _wordlist?: RoundItem[];
  /** The word that is asked for, or the last one that was judged. */
  _word?: string;
  /** The expected answer: one letter, or a whole word. */
  _answer?: string;
  _type_id?: number | string;
  _choice?: TileChoice[];
  /** How many tiles the answer needs and how many are picked, or the numbers of the misspelt and the picked word. */
  _item?: number;
  _select_item?: number;
  /** The given half of a character as "left,right", where the missing half is empty. */
  _question?: string;
  /** 1 while a spoken question is asked, 1 while its answer is awaited, and how many questions there were. */
  _ask_status?: Flag;
  _ai_status?: Flag;
  _ask_num?: number;
  _answer_type?: string;
}
