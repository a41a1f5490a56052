import type { GroupInfo, RoomFrame } from '../../../contract/rooms.ts';
import type { Match } from '../match.ts';
import type { Room } from '../room.ts';

/** Everything that the server has to know of one game. */
export interface Game {
  /** The texts of the rules page: an introduction, and the steps. */
  remark: string;
  steps: string[];
  /**
   * A picture for each step, as rows of signs: icons of the set "fluent-emoji-flat" by name, letters on tiles, "_" for
   * an empty tile, "*e" for a highlighted one. Without this field the pictures are the files `rules/<alias>-1.svg` and
   * so on.
   */
  pictures?: string[][];
  /** A match starts only with a player on every seat. */
  needsAll?: true;
  /** With fewer players than this, robots join. By default a lone pupil gets one robot. */
  fewest?: number;
  /** No robots join this game. */
  forPupils?: true;
  /** Fields that only this game's pages need: in frames before the start, and in the room's record. */
  lobby?: (room: Room) => Partial<RoomFrame>;
  details?: (room: Room) => Partial<GroupInfo>;
  /** Called when the start countdown begins, so that the first clips are made in time. */
  prepare?: (room: Room) => void;
  /** Plays one match, from the end of the start countdown to the last frame. */
  play: (match: Match) => Promise<void>;
}
