import type { RoomFrame, SeatInfo } from '../../contract/rooms.ts';

/** One connection of a player. */
export interface Listener {
  (frame: RoomFrame): void;
  /** Tells whether he is still there: lines can be dead for a while before anybody knows. */
  answers?: () => Promise<boolean>;
}

/** One player of a room. A robot has the user id 0, and nobody listens there. */
export interface Seat {
  id: number;
  userId: number;
  username: string;
  isReady: boolean;
  /** The player's open connections: none while he is away. */
  listeners: Set<Listener>;
  hasLeft: boolean;
  /** How often he lost his last connection, and whether the others still wait for a new one. */
  absences: number;
  isAwaited: boolean;
  /** When he lost it, on the clock of the room. */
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
/** Nobody waits for a word from somebody who is away. */
export const isReady = (seat: Seat) => seat.isReady && !isAway(seat);

/** The seat as the pages see it, with what the moment adds. */
export const seatInfo = (seat: Seat, more: Partial<SeatInfo> = {}): SeatInfo => ({
  id: seat.id,
  user_id: seat.userId,
  username: seat.username,
  status: isReady(seat) ? 1 : 0,
  online: isHere(seat) && !isAway(seat) ? 1 : 0,
  has_left: isHere(seat) ? 0 : 1,
  ...more,
});
