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

/** A referee who presses nothing for so long has gone. */
const patience = 2 * 60_000;

/**
 * The seat from which the matches of one grade group are led. While nobody sits there, they go on by themselves at the
 * pace of a real final.
 */
export class Referee {
  /** What the match waits for. */
  wanted?: Press;
  private pressedAt = -Infinity;
  private readonly ears = new Set<Ear>();

  get isThere() {
    return Date.now() - this.pressedAt < patience;
  }

  /** Somebody takes the seat, or gives it back. */
  sit(isThere: boolean) {
    this.pressedAt = isThere ? Date.now() : -Infinity;
  }

  press(press: Press, login: number) {
    this.sit(true);
    this.tell(press, login);
  }

  /** The matches that he leads hear it, whoever has pressed it. */
  tell(press: Press, login = 0) {
    for (const hear of this.ears) hear(press, login);
  }

  /** Hears what he presses, for as long as a stretch of play lasts. */
  hear(during: Stretch, act: Ear) {
    const ear: Ear = (press, login) => void during.match.attempt(() => act(press, login));
    this.ears.add(ear);
    during.keep(() => this.ears.delete(ear));
  }

  /** Completes when he presses this. While nobody sits there, it comes by itself after so many seconds. */
  awaits(during: Stretch, wanted: Press, seconds: number) {
    return during.period(Infinity, (period) => {
      let alone = 0;
      this.wanted = wanted;
      period.keep(() => (this.wanted = undefined));
      this.hear(period, (press) => press === wanted && period.end());
      period.everySecond(() => {
        alone = this.isThere ? 0 : alone + 1;
        if (alone >= seconds) period.end();
      });
    });
  }
}
