import type { Stretch } from '../rooms/period.ts';

/** The buttons of the referee. The last two decide whether a player is promoted, and need the player's login. */
const presses = [
  'next',
  'start',
  'word',
  'definition',
  'sentence',
  'part_of_speech',
  'reset_word',
  'end_round',
  'end_match',
  'accept',
  'reject',
] as const;
export type Press = (typeof presses)[number];
export const isPress = (wish: unknown): wish is Press => presses.some((press) => press === wish);

type Ear = (press: Press, login: number) => void;

/** A page without a request for this time is closed or hidden. In milliseconds. */
const outOfSight = 2 * 60_000;

/**
 * A referee may press no button for this time, for example while talking to the audience. After this, the page was
 * probably left open. In milliseconds.
 */
const longestTalk = 15 * 60_000;

/** The seat of the referee who leads the matches of one grade group, one at a time. */
export class RefereeSeat {
  /** The page with the last pressed button. */
  private page?: string;
  private pressedAt = -Infinity;
  private seenAt = -Infinity;

  get isTaken() {
    const now = Date.now();
    return now - this.seenAt < outOfSight && now - this.pressedAt < longestTalk;
  }

  take(page?: string) {
    this.page = page;
    this.pressedAt = this.seenAt = Date.now();
  }

  /** Called for each request of a page. It keeps the seat if the page has it. */
  keep(page: string | undefined) {
    if (page && page === this.page && this.isTaken) this.seenAt = Date.now();
  }

  leave() {
    this.pressedAt = -Infinity;
  }
}

/**
 * The referee of one match. If the referee leads another match or is away, this one continues by itself, at the speed
 * of a real final.
 */
export class Referee {
  /** The button that the match waits for. */
  wanted?: Press;
  private readonly ears = new Set<Ear>();

  constructor(
    private readonly seat: RefereeSeat,
    private readonly seesMatch: () => boolean,
  ) {}

  /** The seat is taken, so matches wait for the referee to start them. */
  get isThere() {
    return this.seat.isTaken;
  }

  press(press: Press, login = 0) {
    for (const hear of this.ears) hear(press, login);
  }

  /** Listens to the referee's buttons during a stretch of play. */
  hear(during: Stretch, act: Ear) {
    const ear: Ear = (press, login) => void during.match.attempt(() => act(press, login));
    this.ears.add(ear);
    during.keep(() => this.ears.delete(ear));
  }

  /** Resolves when the referee presses the button. If no referee leads the match, it resolves after `seconds`. */
  awaits(during: Stretch, wanted: Press, seconds: number) {
    return during.period(Infinity, (period) => {
      let alone = 0;
      this.wanted = wanted;
      period.keep(() => (this.wanted = undefined));
      this.hear(period, (press) => press === wanted && period.end());
      period.everySecond(() => {
        alone = this.isThere && this.seesMatch() ? 0 : alone + 1;
        if (alone >= seconds) period.end();
      });
    });
  }
}
