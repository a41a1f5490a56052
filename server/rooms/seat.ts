import type { RoomFrame, SeatInfo } from '../../contract/rooms.ts';

/** One connection of a player. */
export interface Listener {
  (frame: RoomFrame): void;
  /** Asks the page whether it is still there, because a dead connection can stay unnoticed for a while. */
  answers?: () => Promise<boolean>;
}

/** One player of a room. A robot has the user id 0 and no connection. */
export interface Seat {
  id: number;
  userId: number;
  username: string;
  isReady: boolean;
  /** The player's open connections. Empty while he is offline. */
  listeners: Set<Listener>;
  hasLeft: boolean;
  /** How often the player has lost his last connection, and whether the match now pauses for him. */
  absences: number;
  isAwaited: boolean;
  /** When the player lost his last connection, in seconds of the room's clock. */
  awaySince: number;
  /** Ends the stay of a player who does not come back. */
  awayTimer?: NodeJS.Timeout;
}

export const newSeat = (id: number, userId: number, username: string): Seat => ({
  id,
  userId,
  username,
  isReady: userId === 0,
  listeners: new Set(),
  hasLeft: false,
  absences: 0,
  isAwaited: false,
  awaySince: 0,
});

export const isRobot = ({ userId }: Seat) => userId === 0;
export const isHere = (seat: Seat) => !seat.hasLeft;
export const isAway = (seat: Seat) => !isRobot(seat) && seat.listeners.size === 0;
/** A player who is offline does not count as ready. */
export const isReady = (seat: Seat) => seat.isReady && !isAway(seat);

/** The seat as pages see it, with fields that depend on the moment. */
export const seatInfo = (seat: Seat, more: Partial<SeatInfo> = {}): SeatInfo => ({
  id: seat.id,
  user_id: seat.userId,
  username: seat.username,
  status: isReady(seat) ? 1 : 0,
  online: isHere(seat) && !isAway(seat) ? 1 : 0,
  has_left: isHere(seat) ? 0 : 1,
  ...more,
});
