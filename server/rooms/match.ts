import type { RoomFrame, RoomTag, RoomTags } from '../../contract/rooms.ts';
import type { Outcome } from './outcome.ts';
import { Stretch } from './period.ts';
import { Skill } from './robots.ts';
import type { Room } from './room.ts';
import type { Seat } from './seat.ts';

type Ear = (seat: Seat, verb: string, payload: string) => void;

/** One match as the rules of a game see it. Time pauses while no player is connected. */
export class Match extends Stretch {
  readonly match: Match = this;
  /** How well the robots play. */
  readonly skill = new Skill();
  private ears: Ear[] = [];

  constructor(readonly room: Room) {
    super();
  }

  /** The complete state for one player. `show` sends it, and a player who comes back gets it, too. */
  state: (seat: Seat) => Partial<RoomFrame> = () => ({});

  /** Whether a player already has a result when the last one leaves. */
  hasResult = () => false;

  /** Ends a match that cannot go on, with the answers so far. Each game sets its own function. */
  breakOff = () => this.finish('#比赛结束#');

  /** All players who have not left, including robots. */
  get players() {
    return this.room.players;
  }

  /** Sends a frame to all players, or only to the given ones. */
  tell(tags: RoomTags, fields?: Partial<RoomFrame>, to?: Seat[]) {
    this.room.tell(tags, fields, to);
  }

  /** Sends a frame with the complete state for each receiver. */
  show(tags: RoomTags, more?: Partial<RoomFrame>, to?: Seat[]) {
    this.room.show(tags, more, to);
  }

  /** The other players in the order of their seats, beginning with the next one. */
  othersThan(seat: Seat) {
    const place = this.players.indexOf(seat);
    return [...this.players.slice(place + 1), ...this.players.slice(0, Math.max(0, place))];
  }

  /**
   * Ends the match. A player who comes back later gets its last frames, too. A list of tags is sent as one frame for
   * each element.
   */
  finish(tags: RoomTag | RoomTag[], fields: Partial<RoomFrame> = {}, outcome?: Outcome) {
    this.stop();
    this.room.finish([tags].flat(), fields, outcome);
  }

  /** Passes a player's command to all listeners that exist at this moment. */
  receive(seat: Seat, verb: string, payload: string) {
    for (const ear of this.ears) if (this.ears.includes(ear)) ear(seat, verb, payload);
  }

  listen(ear: Ear) {
    this.ears = [...this.ears, ear];
    return () => void (this.ears = this.ears.filter((other) => other !== ear));
  }

  /** An error in the rules ends this match, but not the server with all its rooms. */
  async attempt(act: () => unknown) {
    try {
      await act();
    } catch (problem) {
      console.error(`The match in room ${this.room.id} broke off:`, problem);
      if (!this.isOver) this.endSomehow();
    }
  }

  private endSomehow() {
    try {
      this.breakOff();
    } catch {
      this.finish('#比赛结束#');
    }
  }
}
