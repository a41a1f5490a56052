import type { GameAlias } from '../games.ts';
import type { GameInfo } from './game.ts';
import type { EventInfo } from './home.ts';
import type { PointsAlias } from './points.ts';
import type { Numeric } from './room.ts';
import type { TimedAlias } from './stage.ts';
import type { Flag } from './user.ts';

/** A competition event as its own page shows it. Times consist of a date, a space and a time. */
export interface EventDetails extends EventInfo {
  baoming_start_time: string;
  baoming_end_time: string;
  end_time: string;
  province: string;
  city: string;
  area: string;
  /** Identifies the event at the checkout and where entry codes are redeemed. */
  invite_no: string;
  product_flag: string;
  /** 1: this player's entry fee is settled. */
  jiaofei_status: Flag;
  is_resurrection_event: Flag;
  /** 1: sign-up is closed. */
  is_over?: Flag;
}

/** The kinds of events that several players play on one device. */
export type SeriesType = 'match_school' | 'match_challenge' | 'match_mall' | 'match_org';

/** Identifies the player of a series event in every call. */
export interface SeriesPlayer {
  session_token: string;
}

/**
 * The kinds of stages: "jfcgs" is a points round, "jjtzs" and "ryjjs" are timed games, and the last three are finals
 * that a referee leads.
 */
export type MatchType = 'jfcgs' | 'jjtzs' | 'ryjjs' | 'wzbzbs' | 'ryjfs' | 'wzzbs';

/** One stage of an event; its id is that of its match. */
export interface MatchStage {
  id: number;
  event_id: number;
  name: string;
  en_name: string;
  /** The code of its picture. */
  icon: string;
  /** 0 not started, 1 running, 2 finished. */
  status: 0 | 1 | 2;
  match_type: MatchType;
}

/** The event that an organisation's code opens. */
export interface OrganisationEvent {
  event_id: number;
  event_name: string;
  match_stage_list: MatchStage[];
}

/**
 * A region of an event whose sign-up takes place in another program. The regions that are built into the app have only
 * a picture and a product.
 */
export interface GrandSlamRegion {
  name: string;
  imgUrl: string;
  desc?: string;
  start_time?: string;
  invite_no?: string;
  point_id?: string;
  product_flag: string;
}

/** An event in the list of a competition point. */
export interface ExamEntry {
  id: number;
  name: string;
  /** The address of its picture. */
  icon: string;
}

/** Settings of the tour's banner: the text of the dictionary entry "ai_data". */
export interface TourEntrySettings {
  /** The event, and the code for joining its competition point. */
  id: Numeric;
  code: string;
  liablePhone: string;
  /** "complete" opens the list of all events. */
  turnType: string;
  /** The first step of the dialog for joining; 1 asks for the code. */
  step: number;
}

/** The product behind an entry fee, and whether it can still be paid. */
export interface FeeProduct {
  id: string;
  productName: string;
  flag: string;
  isExpired: Flag;
  productDetails: {
    tproductName: string;
    price: number;
    sku: string;
    activityType: number;
    handType: string;
  }[];
}

/** A game in the competition hub: a room game, identified by its name, or one of type "zinesports" for one player. */
export interface HubGame extends Omit<GameInfo, 'alias'> {
  alias: GameAlias | TimedAlias | PointsAlias;
  /** The name of its picture. */
  icon: string;
}

/** How many questions an AI game may have, in its `game_config_info`. */
export interface AiGameConfig {
  min_test_num: number;
  max_test_num: number;
  default_test_num: number;
}

/** Games of one difficulty in the competition hub. */
export interface GameCategory {
  title: string;
  /** The number of stars. */
  level: number;
  list: HubGame[];
}

/** A tab of an event's rankings, with its matches. */
export interface RankTab {
  id: number;
  title: string;
  match_list?: RankMatch[];
}

export interface RankMatch {
  id: number;
  name: string;
  grades_id: number;
}

interface RankedPlayer {
  photo: string;
  user_name: string;
}

export interface RankRow {
  user_info: RankedPlayer;
  /** The points of this match, and those of the whole event. A final counts alone, so both are the same there. */
  point: number;
  total_point: number;
}

/** The place of the player who asks. */
export interface MyRanking {
  user_info: RankedPlayer;
  ranking: number;
  /** In this record, `total_point` has the points of the match, and `event_point` those of the event. */
  total_point: number;
  event_point: number;
}

/** A player's result in one phase of a revival event. */
export interface PromotionResult {
  /** 0 not published yet, 1 promoted, 2 not promoted. */
  is_promotion: 0 | 1 | 2;
  /** Missing until the result is published, like the next two. */
  point?: number;
  ranking?: number;
  /** Seconds. */
  user_time?: number;
  /** `avatar` is "无" when there is no picture. */
  user_info: { username: string; avatar: string; school_name: string; grade: string };
}
