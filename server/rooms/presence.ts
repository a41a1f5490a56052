import { Clock } from './clock.ts';
import { isAway, type Listener, type Seat } from './seat.ts';

/** How long a player may be offline before he counts as gone. He needs time to send an invitation from another app. */
const patience = 3 * 60_000;

/**
 * How long a match pauses for a player whose connection has broken. Usually his page is back by then. Only the first
 * few breaks of a player pause it, so that he cannot stop the match for ever.
 */
const lineComesBackIn = 5000;
const mostBreaks = 3;

/** The time since which pupils can reach their rooms. While they cannot, no player counts as gone. */
let reachableSince = 0;
export const noteReachable = (isOn: boolean) => void (reachableSince = isOn ? Date.now() : Infinity);

interface Place {
  people: () => Seat[];
  isPlaying: () => boolean;
  /** Called when a player does not come back in time. */
  leave: (seat: Seat) => void;
}

/**
 * Which players of a room are connected. The time of the room pauses while no player is connected. It also pauses for a
 * moment when a connection breaks, so that the player does not lose his turn.
 */
export class Presence {
  readonly clock = new Clock();
  private standstill?: NodeJS.Timeout;

  constructor(private readonly place: Place) {}

  /** For how many seconds of play the player has been offline. */
  absenceOf(seat: Seat) {
    return isAway(seat) ? this.clock.seconds - seat.awaySince : 0;
  }

  /** Gives a player time to come, or to come back. */
  expect(seat: Seat, time = patience) {
    const look = () => {
      const left = Math.min(patience, reachableSince + patience - Date.now());
      if (left > 0) this.expect(seat, left);
      else this.place.leave(seat);
    };
    seat.awayTimer = setTimeout(look, time).unref();
  }

  arrive(seat: Seat, listen: Listener) {
    clearTimeout(seat.awayTimer);
    seat.isAwaited = false; // otherwise a player with silent connections would get new time again and again
    seat.listeners.add(listen);
    this.keepTime();
  }

  /** Removes a closed connection. Returns true if it was the player's last one. */
  lose(seat: Seat, listen: Listener) {
    if (!seat.listeners.delete(listen) || seat.listeners.size > 0) return false;
    seat.absences += 1;
    seat.isAwaited = seat.absences <= mostBreaks;
    seat.awaySince = this.clock.seconds;
    this.expect(seat);
    return true;
  }

  /**
   * Whether one of the player's connections still works. A dead connection can stay unnoticed for a while, so the page
   * is asked. Time pauses until it responds.
   */
  async reaches({ listeners }: Seat) {
    this.clock.pause();
    const found = await Promise.all([...listeners].map(({ answers }) => answers?.()));
    this.keepTime();
    return found.some((isThere) => isThere !== false);
  }

  /** Starts or pauses the clock after a player has come or gone. */
  keepTime() {
    clearTimeout(this.standstill);
    const people = this.place.people();
    const away = people.filter(isAway);
    if (away.length === people.length) return this.clock.pause();
    if (!this.place.isPlaying() || !away.some(({ isAwaited }) => isAwaited)) return this.clock.run();
    this.clock.pause();
    this.standstill = setTimeout(() => {
      for (const seat of away) seat.isAwaited = false;
      this.keepTime();
    }, lineComesBackIn).unref();
  }
}
