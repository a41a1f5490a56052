import { Clock } from './clock.ts';
import { isAway, type Listener, type Seat } from './seat.ts';

/** How long a player may be away before he has left: time enough to send an invitation from another app. */
const patience = 3 * 60_000;

/** So long a match waits for somebody whose line has broken: his page is back by then. Nobody can stop it for ever. */
const lineComesBackIn = 5000;
const mostBreaks = 3;

/** Since when pupils can reach their rooms: as long as they cannot, nobody has left. */
let reachableSince = 0;
export const noteReachable = (isOn: boolean) => void (reachableSince = isOn ? Date.now() : Infinity);

interface Place {
  people: () => Seat[];
  isPlaying: () => boolean;
  /** Called when somebody does not come back in time. */
  leave: (seat: Seat) => void;
}

/**
 * Whose line is up in a room. Time stands still there while no player is connected, and for a moment when a line
 * breaks, so that this costs nobody his turn.
 */
export class Presence {
  readonly clock = new Clock();
  private standstill?: NodeJS.Timeout;

  constructor(private readonly place: Place) {}

  /** For how many seconds of play somebody has had no line. */
  absenceOf(seat: Seat) {
    return isAway(seat) ? this.clock.seconds - seat.awaySince : 0;
  }

  /** Gives somebody time to come, or to come back. */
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
    seat.listeners.add(listen);
    this.keepTime();
  }

  /** One connection is gone; tells whether it was the player's last one. */
  lose(seat: Seat, listen: Listener) {
    if (!seat.listeners.delete(listen) || seat.listeners.size > 0) return false;
    seat.absences += 1;
    seat.isAwaited = seat.absences <= mostBreaks;
    seat.awaySince = this.clock.seconds;
    this.expect(seat);
    return true;
  }

  /** Whether a line of his still stands: it may be dead without anybody knowing. Time waits for the answer. */
  async reaches({ listeners }: Seat) {
    this.clock.pause();
    const found = await Promise.all([...listeners].map(({ answers }) => answers?.()));
    this.keepTime();
    return found.some((isThere) => isThere !== false);
  }

  /** Starts or stops the clock, as somebody has come or gone. */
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
