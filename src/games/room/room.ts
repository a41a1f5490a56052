import type { GameMode, GroupInfo, SeatInfo } from '@contract/rooms.ts';
import type { UserInfo } from '@contract/records/user.ts';
import type { Hint } from '@/core/util/index.ts';
import type { RoomGame } from '../catalog.ts';
import type { PageVoice } from '../voice/usePageVoice.ts';
import type { ListeningStyle, VoiceCommands } from '../voice/useVoiceCommands.ts';
import type { FrameRule } from './frames.ts';
import type { RoomState } from './state.ts';

/** What the rules of a game find on its page. */
export interface Room {
  game: RoomGame;
  mode: GameMode;
  /** One pupil plays with robots. */
  isPractice: boolean;
  user: UserInfo;
  group: GroupInfo;
  state: RoomState;
  voice: PageVoice;
  /** Tells the room server what the player does. */
  send: (verb: string, ...fields: (string | number)[]) => void;
  /** False when the room server cannot be told anything; the player hears of it. */
  isReachable: () => boolean;
  /** A notice that only developers see. */
  notify: (text: string) => void;
  listening: VoiceCommands;
  back: () => void;
}

export const isOwnSeat = ({ user }: Pick<Room, 'user'>, seat: SeatInfo) => seat.user_id === user.id;

/** Lets the player see and hear how an answer was. */
export function judge({ state, voice }: Room, isRight: boolean) {
  state.answerStatus = isRight ? 'success' : 'error';
  voice.judge(isRight);
}

/** What a game brings to the page that all room games share. */
export interface GamePart {
  rules: FrameRule[];
  /** What the keys of a real keyboard do during play, beside typing letters: by the key's name or its code. */
  keys: Record<string, () => void>;
  /** Whether the letter keyboard takes keys. */
  mayType: () => boolean;
  /** How the game listens to what players say aloud. */
  listening?: ListeningStyle;
  /** Plays a hint that the player has asked for aloud. */
  onHint?: (hint: Hint) => void;
  /** Takes the place of `onHint` where players say something else. Empty when nothing was understood. */
  onSaid?: (text: string) => void;
  /** What keeps the page out of a room that is open. */
  obstacle?: () => string | undefined;
  /** The words that go back to the server when the player leaves; some games send none. */
  words?: () => unknown[];
}
