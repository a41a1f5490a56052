import type { MatchStage, MatchType } from '@contract/records/event.ts';
import type { Address } from '@/platform/pages/index.ts';

/** Who plays a series on this device, and how he came there: pages hand it on as it is. */
export interface SeriesQuery {
  session_token?: string;
  typeValue?: string;
  playerCont?: string;
  token?: string;
  scene?: string;
  unlock_code?: string;
}

const finals: MatchType[] = ['wzbzbs', 'ryjfs', 'wzzbs'];

/** The page behind a stage, with all that it needs. In a series some stages have pages of their own. */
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

/** The running stage, or the first that waits; when all is over nothing stands out. */
export const currentStage = (stages: MatchStage[]) =>
  stages.find(({ status }) => status === 1) ?? stages.find(({ status }) => status === 0);
