import type { Numeric } from './records/room.ts';

export const matchServerPort = 7777;
/** The same on the app's own port, for browsers that came over https. */
export const matchServerPath = '/servers/matches';

/** What the match server tells everybody who waits for a match or plays in it. */
export interface MatchPushMessage {
  match_id?: Numeric;
  event_id?: Numeric;
  /** "开始比赛" opens a match, "submit_all" ends its games at once. */
  content?: string;
}
