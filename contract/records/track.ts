import type { MatchType } from './event.ts';
import type { GameAlias } from './game.ts';
import type { ResultSection } from './results.ts';
import type { Numeric } from './room.ts';

/** The event that a pupil has finished last, and how well he was there. */
export interface EventTrackSummary {
  name: string;
  event_detail_data: {
    /** The game that he does best in. */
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
  /** The pupil's own record of the match. */
  id: number;
  point: number;
  match_name: string;
  match_alias: string;
  match_type: MatchType;
  /** When it was played, as it is shown: for a match that was played more than once. */
  time?: string;
}

/** An event that a pupil took part in. One with a single match is that match; others list theirs. */
export interface EventTrackItem {
  id: number;
  name: string;
  /** When he played, as it is shown. */
  time: string;
  match_type: MatchType;
  user_match_list?: UserMatchItem[];
}

/** Which events are asked for; empty texts leave nothing out. */
export interface EventTrackQuery {
  event_id: Numeric;
  /** "2027-01" */
  search_date: string;
  page: number;
  limit: number;
  province_code?: string;
  city_code?: string;
}

/** What a pupil did in one match. */
export interface TourDetail {
  /** The grade is a text such as "三". */
  user_info: { username: string; grade: string };
  user_match_info: { point: number; ranking?: number; is_promotion?: boolean };
  event_detail_data: { total_use_time: number; per_point?: number };
  user_game_list: ResultSection[];
}

/** Something that a pupil played outside of competitions. */
export interface TrainingTrackItem {
  id: number;
  /** 2 is a match in a room, whose own page shows it; 1 is a game that was played alone. */
  type: 1 | 2;
  game_alias: GameAlias | ResultSection['game_alias'];
  game_name: string;
  /** When it was played, as it is shown. */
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

/** What a pupil did in a game that he played alone. */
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
