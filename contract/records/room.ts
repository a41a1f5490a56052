import type { GameMode, GroupInfo } from '../rooms.ts';
import type { GameAlias } from '../games.ts';
import type { DictItem } from './home.ts';
import type { Flag } from './user.ts';

/** An id or number that pages may read from their address, where every value is text. */
export type Numeric = number | string;

/** The settings of a game in one mode. */
export interface GameConfig {
  min_people_num: number;
  max_people_num: number;
  default_people_num: number;
  /** 1: the lobby offers to match players. */
  pipei_mode_status: Flag;
  /** 1 shows notices for developers on the game page. */
  dev_btn_show: Flag;
}

export interface RuleStep {
  img: string;
  content: string;
}

export interface GameRuleInfo {
  alias: GameAlias;
  name: string;
  en_name: string;
  /** "Darl": the game has no video. */
  tag: string;
  video_url: string;
  remark: string;
  remark_list: RuleStep[];
}

/** One card of the room list. It never carries the room's password. */
export interface RoomEntry extends GroupInfo {
  user_info: { username: string };
  /** 1 for a room that the server made. */
  system_auto_created: Flag;
  group_members_count: number;
  /** 1: entering asks for the room's password. */
  has_pwd: Flag;
  /** 1: the match is running. Only players of the match get such a room in their list. */
  is_playing: Flag;
}

/** The hall in which players of one level wait for a match. Sockets use its id like that of a room. */
export type MatchingHallInfo = Pick<GroupInfo, 'id' | 'groupname' | 'avatar' | 'sign'>;

/** A group of words by school level: the games' own word libraries. */
export interface LevelGroup {
  id: number;
  title: string;
  /** The English title. */
  alias: string;
  name: string;
  enName: string;
  /** The pupils' level that the group is meant for; 4 is open to all pupils. */
  sort_number: number;
  desc: string;
  isExpired: Flag;
}

/** A word library that is not a level group. Its words are chosen by rating. */
export interface WordLibrary {
  id: string;
  name: string;
  title: string;
  type: string;
  ratings: string[];
  /** 1: locked. */
  isExpired: Flag;
}

export interface LibraryCategory {
  key: string;
  label: Pick<DictItem, 'dictLabel' | 'dictName' | 'dictType' | 'dictValue' | 'status'>;
  value: WordLibrary[];
}

/** A study plan whose words a room can play. */
export interface RoomPlan {
  id: number;
  name: string;
  type: 'week' | 'month' | 'semester' | 'year';
}

/** The request of a creation page. Pages leave out the fields that their game does not use. */
export interface RoomRequest {
  matchType: GameAlias;
  game_id: number;
  game_mode: GameMode;
  groupname: string;
  people_num: number;
  /** Empty for a room without a password. */
  pwd: string;
  pcjj_mode?: string;
  pcjj_level?: string;
  zubieName?: string;
  zubieEnName?: string;
  type_id?: Numeric;
  ciku_ids?: Numeric;
  ciku_type?: 'default' | 'other';
  /** Ratings joined by commas. */
  ciku_ratings?: string;
  origins?: string;
  plan_id?: number;
  plan_name?: string;
  plan_type?: string;
}

/** Identifies a room. The training history sends no game mode. */
export interface RoomQuery {
  group_id: Numeric;
  game_mode?: string;
}

export interface LetterChainCell {
  user_group_id: Numeric;
  user_answer: string;
  zmjl_answer: string;
  ok_status: Flag;
}

export interface GridWordResult {
  jggpc_inputting_content: string;
  ok_status: Flag;
}

export interface CharRoundResult {
  round: number;
  answer: string;
  word: string;
  /** The character that the right half completes. */
  whole?: string;
  ok_status: boolean;
}

/** One player of a finished room. The list is in ranking order. Which fields are present depends on the game. */
export interface RoomRankEntry {
  id: number;
  user_id: number;
  username: string;
  user_group_info?: { username: string };
  score?: number;
  point?: number;
  /** The last round that the player reached. */
  round?: number;
  /** 1 marks a winner. */
  yousheng?: Flag;
  yes_num?: number;
  sqpp_point?: number;
  mlbs_point?: number;
  fktyz_point?: number;
  list?: LetterChainCell[][] | GridWordResult[] | CharRoundResult[];
}

/** One question that the player has answered. */
export interface RoomAnswerItem {
  round: number;
  word: string;
  whole?: string;
  answer: string;
  select_item?: string;
  ok_status: Flag;
}

export interface RankFilterOption {
  id: number;
  name: string;
  /** The fields that the pupil's profile needs for a comparison within this area. */
  needs?: ('province' | 'city' | 'area' | 'school_name')[];
}

/** The filters of the leaderboard: time, area and game. */
export interface RankFilterInfo {
  config_1: RankFilterOption[];
  config_2: RankFilterOption[];
  config_3: RankFilterOption[];
}

export interface LeaderboardRequest {
  config_1: string;
  config_2: string;
  config_3: string;
  /** A grade from "1" to "12", and a class from 1 to 30; empty for all. */
  config_2_1: string;
  config_2_2: Numeric;
}

export interface LeaderboardEntry {
  user_id: number;
  total_point: number;
  user_info: { username: string };
}

/** The names of the keyboard's letters in phonetic symbols. */
export type LetterInfo = Record<string, string>;
