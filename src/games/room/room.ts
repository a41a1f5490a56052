import type { GameMode, GroupInfo, SeatInfo } from '@contract/rooms.ts';
import type { UserInfo } from '@contract/records/user.ts';
import type { Hint } from '@/core/util/index.ts';
import type { RoomGame } from '../catalog.ts';
import type { PageVoice } from '../voice/usePageVoice.ts';
import type { ListeningStyle, VoiceCommands } from '../voice/useVoiceCommands.ts';
import type { FrameRule } from './frames.ts';
import type { RoomState } from './state.ts';

/** Everything on the page that the rules of a game can use. */
export interface Room {
  game: RoomGame;
  mode: GameMode;
  /** True when one pupil plays with robots. */
  isPractice: boolean;
  user: UserInfo;
  group: GroupInfo;
  state: RoomState;
  voice: PageVoice;
  /** Sends a command of the player to the room server. */
  send: (verb: string, ...fields: (string | number)[]) => void;
  /** False without a connection to the room server. The player then sees a message. */
  isReachable: () => boolean;
  /** A notice that only developers see. */
  notify: (text: string) => void;
  listening: VoiceCommands;
  back: () => void;
}

export const isOwnSeat = ({ user }: Pick<Room, 'user'>, seat: SeatInfo) => seat.user_id === user.id;

/** Shows and plays whether an answer was right. */
export function judge({ state, voice }: Room, isRight: boolean) {
  state.answerStatus = isRight ? 'success' : 'error';
  voice.judge(isRight);
}

/** The part that a game adds to the page of all room games. */
export interface GamePart {
  rules: FrameRule[];
  /** Actions of a real keyboard during the match, by the name or the code of the key. Letters are not listed here. */
  keys: Record<string, () => void>;
  /** Whether the letter keyboard is open. */
  mayType: () => boolean;
  /** How the game records spoken commands. */
  listening?: ListeningStyle;
  /** Plays a hint that the player has asked for aloud. */
  onHint?: (hint: Hint) => void;
  /** Replaces `onHint` in games where players say something else. The text is empty when nothing was understood. */
  onSaid?: (text: string) => void;
  /** The reason why the page cannot join a room, although the room is open. */
  obstacle?: () => string | undefined;
  /** The words that are sent to the server when the player leaves. Some games send none. */
  words?: () => unknown[];
}
