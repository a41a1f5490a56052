import type { Numeric } from './records/room.ts';

export const matchServerPort = 7777;
/** The match server's path on the app's own port, for browsers that have loaded the app over https. */
export const matchServerPath = '/servers/matches';

/** The message that the match server sends to all who wait for a match or play in it. */
export interface MatchPushMessage {
  match_id?: Numeric;
  event_id?: Numeric;
  /** "开始比赛" opens a match, "submit_all" ends its games at once. */
  content?: string;
}
