import type { Numeric } from './room.ts';

/** Who enters which phase of a revival event. */
export interface RevivalEntry {
  phone: string;
  userName: string;
  level: string;
  /** "1" or "2". */
  reviveRound: string;
}

/** What the code for a revival event says. */
export interface RevivalScanParams extends RevivalEntry {
  /** Lets the competitor log in with this code, once and soon. */
  ticket?: string;
}

/** Logs in whoever a scanned code names: for a final, or to go on with a revival event under the right name. */
export type CodeLoginRequest =
  | { phone: string; login_type: 'password'; password: string; ticket?: string }
  | {
      phone: string;
      login_type: '';
      sms_code: string;
      userName: string;
      level: string;
      async_user_info: '同步信息';
      ticket?: string;
    };

/** A player of a series event, as he is asked to confirm himself. */
export interface PlayerInfo {
  username: string;
  phone: string;
  sex: string;
  grade: Numeric;
  parent_name?: string;
  parent_grade?: string;
}

export interface PlayerSession {
  player: PlayerInfo;
  session_token: string;
}
