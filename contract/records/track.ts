import type { MatchType } from './event.ts';
import type { GameAlias } from '../games.ts';
import type { ResultSection } from './results.ts';
import type { Numeric } from './room.ts';

/** The event that a pupil finished last, with the results. */
export interface EventTrackSummary {
  name: string;
  event_detail_data: {
    /** The pupil's best game. */
    game_name: string;
    total_point: number;
    /** Seconds. */
    total_use_time: number;
    /** From 0 to 100. */
    accuracy: number;
    answer_success_num: number;
    total_question_num: number;
  };
}

/** One match of an event that has several. */
export interface UserMatchItem {
  /** The id of the pupil's record of the match. */
  id: number;
  point: number;
  match_name: string;
  match_alias: string;
  match_type: MatchType;
  /** The time of play as text for display; only for matches that were played more than once. */
  time?: string;
}

/** An event in which a pupil took part. With several matches, `id` is that of the event, otherwise that of the play. */
export interface EventTrackItem {
  id: number;
  name: string;
  /** The time of play, as text for display. */
  time: string;
  match_type: MatchType;
  user_match_list?: UserMatchItem[];
}

/** The filter for the list of events. Empty texts do not filter. */
export interface EventTrackQuery {
  event_id: Numeric;
  /** "2027-01" */
  search_date: string;
  page: number;
  limit: number;
  province_code?: string;
  city_code?: string;
}

/** A pupil's result in one match. */
export interface TourDetail {
  /** The grade is a text such as "三". */
  user_info: { username: string; grade: string };
  user_match_info: { point: number; ranking?: number; is_promotion?: boolean };
  event_detail_data: { total_use_time: number; per_point?: number };
  user_game_list: ResultSection[];
}

/** A game that a pupil has played outside competitions. */
export interface TrainingTrackItem {
  id: number;
  /** 1: a game for one player. 2: a match in a room, whose result has a page of its own. */
  type: 1 | 2;
  game_alias: GameAlias | ResultSection['game_alias'];
  game_name: string;
  /** The time of play, as text for display. */
  time: string;
}

export interface TrainingTrackQuery {
  page: number;
  limit: number;
  /** A game of the game list; null for all. */
  game_id: Numeric | null;
  /** "2027-01"; null for all months. */
  search_date: string | null;
}

/** A pupil's result in a game for one player. */
export interface TrainingDetail extends Pick<ResultSection, 'game_alias' | 'user_answer'> {
  event_detail_data: {
    per_point?: number;
    total_question_num: number;
    answer_success_num: number;
    total_point: number;
    /** Seconds. */
    total_use_time: number;
  };
}
