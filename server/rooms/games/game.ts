import type { GroupInfo, RoomFrame } from '../../../contract/rooms.ts';
import type { Match } from '../match.ts';
import type { Room } from '../room.ts';

/** All that the server has to know of one game. */
export interface Game {
  /** The rules page: what the game is about, and its steps. */
  remark: string;
  steps: string[];
  /**
   * A picture for each step, as rows of signs: icons of the set "fluent-emoji-flat" by name, letters on tiles, "_" for
   * an empty one, "*e" for one that stands out. Without them the pictures are files, `rules/<alias>-1.svg` and so on.
   */
  pictures?: string[][];
  /** A match starts only with a player on every seat. */
  needsAll?: true;
  /** With fewer players robots come: one for a lone pupil if the game names no number. */
  fewest?: number;
  /** No robots come to play along. */
  forPupils?: true;
  /** What pages have to know of the room beside what all games tell: before the start, and whenever they ask for it. */
  lobby?: (room: Room) => Partial<RoomFrame>;
  details?: (room: Room) => Partial<GroupInfo>;
  /** Called when the start countdown begins: time to have the first clips made. */
  prepare?: (room: Room) => void;
  /** Plays one match, from after the start countdown to the last frame. */
  play: (match: Match) => Promise<void>;
}
