import type { ApiResponse } from '@contract/index.ts';
import type { GameTopicData } from '@contract/records/points.ts';
import type { Flag } from '@contract/records/user.ts';
import { $http } from '@/core/http.ts';
import type { Address, Params, Query } from '@/platform/pages/index.ts';
import type { BarKind } from '@/widgets/nav/bars.ts';
import { seriesSetKey, setKey } from './questionSet.ts';
import type { SheetRules } from './sheet.ts';

export type Place = [address: Address, params: Params];

export interface Venue {
  /** The key of the stored set. */
  key: (query: Query) => string;
  submit: (query: Query, user_answer: string) => Promise<ApiResponse<null>>;
  results: (query: Query) => Place;

  // The answer sheet:
  bar: { kind: BarKind; title: string };
  /** Undefined for a set that belongs to another venue. */
  header: (set: GameTopicData) => { zubieName?: string; zubieEnName?: string; gameName?: string } | undefined;
  rules: SheetRules;
  /** A tap on a hint that is playing does not start it again. */
  hintsLast?: true;
  /** The page that "确定" opens when the server has accepted the answers. */
  leadsTo: (query: Query) => Place;
  /** That page replaces all open pages. */
  isRelaunch?: (query: Query) => boolean;
  /** The query of the match's connection, besides the match. */
  channel?: Record<string, Flag>;
}

const match = ({ match_id = '' }: Query) => ({ match_id });
export const player = ({ match_id = '', session_token = '' }: Query) => ({ match_id, session_token });
const own = ({ user_game_id = '' }: Query) => ({ user_game_id });

const ofMatch = {
  bar: { kind: 'contest', title: 'Kelt电竞巡回赛' },
  header: ({ matchInfo }) =>
    matchInfo && {
      zubieName: matchInfo.grade_name,
      zubieEnName: matchInfo.grade_en_name || '-',
      gameName: matchInfo.name,
    },
  rules: { nothingTyped: '请先作答', afterWrongWord: 1000 },
} satisfies Partial<Venue>;

const matchResults = (query: Query): Place => ['/pages/esports/integrala_game_result', match(query)];
const seriesResults = (query: Query): Place => ['/pages/esports/integrala_game_result_school', player(query)];
const aiResults = (query: Query): Place => ['/pages/esports/ai_games/ai_game_result_1', own(query)];

/**
 * After a match of a series, the next player checks in at the list of events. With an organisation's code, at the
 * stages.
 */
const seriesLists: Record<string, (query: Query) => Place> = {
  match_school: ({ typeValue }) => ['/pages/esports/integrala_school_game_list', { typeValue }],
  match_challenge: ({ typeValue }) => ['/pages/esports/integrala_school_game_list', { typeValue }],
  match_org: ({ typeValue, scene, token, unlock_code }) => [
    '/pages/esports/integrala_game_level_school',
    { typeValue, scene, token, unlock_code },
  ],
};
const seriesList = ({ typeValue = '' }: Query) => seriesLists[typeValue];

/** The differences between the places where pupils answer sets of questions. */
export const venues = {
  match: {
    ...ofMatch,
    key: ({ match_id = '' }) => setKey(match_id),
    submit: (query, user_answer) => $http.subAjaxRoundInfo({ ...match(query), user_answer }),
    results: matchResults,
    leadsTo: matchResults,
    channel: {},
  },
  series: {
    ...ofMatch,
    key: ({ match_id = '', session_token = '' }) => seriesSetKey(match_id, session_token),
    submit: (query, user_answer) => $http.subSeriesAjaxRoundInfo({ ...player(query), user_answer }),
    results: seriesResults,
    leadsTo: (query) => (seriesList(query) ?? seriesResults)(query),
    isRelaunch: (query) => seriesList(query) !== undefined,
    channel: { series_ws: 1 },
  },
  ai: {
    bar: { kind: 'plain', title: 'Zin竞技' },
    header: ({ userGameInfo }) => userGameInfo && { ...userGameInfo, gameName: userGameInfo.game_name },
    rules: { afterWrongWord: 2000, showsSolution: true },
    hintsLast: true,
    key: ({ user_game_id = '' }) => setKey(user_game_id),
    submit: (query, user_answer) => $http.subAjaxAigameInfo({ ...own(query), user_answer }),
    results: aiResults,
    leadsTo: aiResults,
  },
} satisfies Record<string, Venue>;
export type VenueName = keyof typeof venues;
export const venueOf = (name: VenueName): Venue => venues[name];
