import type { ApiResponse } from '@contract/index.ts';
import type { PointsInfo } from '@contract/records/points.ts';
import { $http } from '@/core/http.ts';
import type { Query } from '@/platform/pages/index.ts';
import { player, type Place, type VenueName } from './venues.ts';

interface Lobby {
  venue: VenueName;
  load: (query: Query) => Promise<ApiResponse<PointsInfo>>;
  /** The page of the answer sheet. `downLoad` tells whether all files have been downloaded. */
  sheet: (query: Query, downLoad: 'finish' | 'fail', info: PointsInfo) => Place;
  /** There is no connection: the lobby requests the state of the match when the player taps. */
  asksForStart?: boolean;
  /** Files are downloaded in browsers too, and not only in the phone app. */
  alwaysDownloads?: boolean;
  /** Shows a message if the player taps before the data has arrived. */
  isTalkative?: boolean;
}

/** The query of an organisation's code is passed to the answer sheet, which passes it back. */
const isOrganised = ({ scene, typeValue }: Query) => [scene, typeValue].includes('match_org');

export const lobbies = {
  points: {
    venue: 'match',
    load: ({ match_id = '' }) => $http.getAjaxMatchInfo({ match_id }),
    sheet: ({ match_id }, downLoad) => ['/pages/esports/integrala_game_detail', { match_id, downLoad }],
  },
  series: {
    venue: 'series',
    load: (query) => $http.getSeriesAjaxMatchInfo(player(query)),
    sheet(query, downLoad) {
      const { typeValue, token, scene, unlock_code } = query;
      const more = isOrganised(query) ? { token, scene, unlock_code } : {};
      const params = { typeValue, ...player(query), downLoad, ...more };
      return ['/pages/esports/integrala_game_detail_school', params];
    },
    isTalkative: true,
  },
  revival: {
    venue: 'match',
    load: ({ match_id = '' }) => $http.getAjaxMatchInfo({ match_id }),
    sheet({ match_id }, _, { event_info, grades_info }) {
      const { is_resurrection_event } = event_info;
      const params = { match_id, is_resurrection_event, grades_title: grades_info.title };
      return ['/pages/esports/integrala_game_detail', params];
    },
    asksForStart: true,
    alwaysDownloads: true,
  },
} satisfies Record<string, Lobby>;
export type LobbyName = keyof typeof lobbies;
export const lobbyOf = (name: LobbyName): Lobby => lobbies[name];
