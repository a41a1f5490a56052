import type { MatchStage, MatchType } from '@contract/records/event.ts';
import type { Address } from '@/platform/pages/index.ts';

/** The player of a series on this device, and the code that the player has come with. Pages pass it on unchanged. */
export interface SeriesQuery {
  session_token?: string;
  typeValue?: string;
  playerCont?: string;
  token?: string;
  scene?: string;
  unlock_code?: string;
}

const finals: MatchType[] = ['wzbzbs', 'ryjfs', 'wzzbs'];

/** The page of a stage, with its query. In a series some stages have pages of their own. */
export function pageOfStage(stage: MatchStage, series?: SeriesQuery): [Address, Record<string, unknown>] {
  const { id: match_id, event_id, match_type } = stage;
  if (finals.includes(match_type)) {
    const query = { match_id, event_id, match_type };
    const entry = '/pages/esports/integrala_games/final/beforeEnter';
    return series ? [`${entry}School`, { ...query, session_token: series.session_token }] : [entry, query];
  }
  const query = { match_id, gameInfo: stage };
  if (match_type !== 'jfcgs') return ['/pages/esports/promotion/integrala_game_list_2', query];
  const lobby = '/pages/esports/promotion/integrala_game_list_1';
  return series ? [`${lobby}_school`, { ...query, ...series }] : [lobby, query];
}

/** The running stage, or else the first one that has not started. Undefined if all are over. */
export const currentStage = (stages: MatchStage[]) =>
  stages.find(({ status }) => status === 1) ?? stages.find(({ status }) => status === 0);
