import type { RoomFrame, RoomTag, RoomTags } from '../../contract/rooms.ts';
import type { Outcome } from './outcome.ts';
import { Stretch } from './period.ts';
import { Skill } from './robots.ts';
import type { Room } from './room.ts';
import type { Seat } from './seat.ts';

type Ear = (seat: Seat, verb: string, payload: string) => void;

/** One match as the rules of a game see it. Time stands still while nobody is there to play. */
export class Match extends Stretch {
  readonly match: Match = this;
  /** How well the robots play. */
  readonly skill = new Skill();
  private ears: Ear[] = [];

  constructor(readonly room: Room) {
    super();
  }

  /** All that one player has to know at this moment: sent with `show`, and to whoever comes back. */
  state: (seat: Seat) => Partial<RoomFrame> = () => ({});

  /** Whether somebody has a result already when the last player leaves. */
  hasResult = () => false;

  /** Ends a match that cannot go on, with what was answered so far. Each game has words of its own for this. */
  breakOff = () => this.finish('#比赛结束#');

  /** Everybody who has not left, robots too. */
  get players() {
    return this.room.players;
  }

  /** Sends one frame: to everybody, or to those named. */
  tell(tags: RoomTags, fields?: Partial<RoomFrame>, to?: Seat[]) {
    this.room.tell(tags, fields, to);
  }

  /** Sends a frame with all that each receiver has to know. */
  show(tags: RoomTags, more?: Partial<RoomFrame>, to?: Seat[]) {
    this.room.show(tags, more, to);
  }

  /** The other players in their order, beginning with the one who sits next. */
  othersThan(seat: Seat) {
    const place = this.players.indexOf(seat);
    return [...this.players.slice(place + 1), ...this.players.slice(0, Math.max(0, place))];
  }

  /**
   * Ends the match. Whoever comes later gets its last frame too; a game that ends with several names their tags in
   * order.
   */
  finish(tags: RoomTag | RoomTag[], fields: Partial<RoomFrame> = {}, outcome?: Outcome) {
    this.stop();
    this.room.finish([tags].flat(), fields, outcome);
  }

  /** What a player has sent, for all that listen at this moment. */
  receive(seat: Seat, verb: string, payload: string) {
    for (const ear of this.ears) if (this.ears.includes(ear)) ear(seat, verb, payload);
  }

  listen(ear: Ear) {
    this.ears = [...this.ears, ear];
    return () => void (this.ears = this.ears.filter((other) => other !== ear));
  }

  /** A fault in the rules ends this match, and not the server with all its rooms. */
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
