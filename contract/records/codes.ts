import type { Numeric } from './room.ts';

/** The player who enters a revival event, and the phase. */
export interface RevivalEntry {
  phone: string;
  userName: string;
  level: string;
  /** "1" or "2". */
  reviveRound: string;
}

/** The content of a scanned code for a revival event. */
export interface RevivalScanParams extends RevivalEntry {
  /** Allows one login with this code, within a short time. */
  ticket?: string;
}

/**
 * Logs in the user whom a scanned code names. With "password", the code is for a final. The other form changes the
 * account, to continue with a revival event as the right user.
 */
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

/** A player of a series event, as the confirmation before the start shows him. */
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
