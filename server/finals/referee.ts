import type { Stretch } from '../rooms/period.ts';

/** What a referee can press. The last two say whether a player goes on, so they name him. */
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

/** A page that has asked for nothing for so long is closed or hidden. */
const outOfSight = 2 * 60_000;

/** A referee may talk to the hall for so long without a press; then the page was left open. */
const longestTalk = 15 * 60_000;

/** The seat from which the matches of one grade group are led, one match at a time. */
export class RefereeSeat {
  /** The page on which the last button was pressed. */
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

  /** A page that is in sight keeps the seat if it has it. */
  keep(page: string | undefined) {
    if (page && page === this.page && this.isTaken) this.seenAt = Date.now();
  }

  leave() {
    this.pressedAt = -Infinity;
  }
}

/** The referee as one match knows him. A match that he does not see goes on by itself at the pace of a real final. */
export class Referee {
  /** What the match waits for. */
  wanted?: Press;
  private readonly ears = new Set<Ear>();

  constructor(
    private readonly seat: RefereeSeat,
    private readonly seesMatch: () => boolean,
  ) {}

  /** Somebody sits in the seat: matches that have not begun wait for him. */
  get isThere() {
    return this.seat.isTaken;
  }

  press(press: Press, login = 0) {
    for (const hear of this.ears) hear(press, login);
  }

  /** Hears what he presses, for as long as a stretch of play lasts. */
  hear(during: Stretch, act: Ear) {
    const ear: Ear = (press, login) => void during.match.attempt(() => act(press, login));
    this.ears.add(ear);
    during.keep(() => this.ears.delete(ear));
  }

  /** Completes when he presses this. While nobody leads the match, it comes by itself after so many seconds. */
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
