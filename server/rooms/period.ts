import type { RoomVerb } from '../../contract/rooms.ts';
import type { Match } from './match.ts';
import { isRobot, type Seat } from './seat.ts';

/**
 * A stretch of play: the whole match, or a period inside another stretch. What was begun in it ends with it: whoever
 * waits in a period that is over never goes on. So no rule has to ask whether its moment has passed.
 */
export abstract class Stretch {
  abstract readonly match: Match;
  protected isOver = false;
  private readonly endings: (() => void)[] = [];

  /** Does something later; the answer calls it off. */
  after(seconds: number, act: () => unknown) {
    return this.keep(this.match.room.clock.after(seconds, () => void this.match.attempt(act)));
  }

  wait(seconds: number) {
    return new Promise<void>((resolve) => this.after(seconds, resolve));
  }

  /**
   * Hears what players send, or one of them only. The payload comes cut at its colons. All that listen to a verb hear
   * it, whatever periods they are in.
   */
  hear(verb: RoomVerb, act: (fields: string[], seat: Seat) => unknown, from?: Seat) {
    this.keep(
      this.match.listen((seat, said, payload) => {
        if (said === verb && (!from || from === seat))
          void this.match.attempt(() => act(payload.split(':'), seat));
      }),
    );
  }

  /** Has a robot send something in so many seconds, as a pupil would. Pupils speak for themselves. */
  async robotSends(seat: Seat, seconds: number, verb: RoomVerb, ...fields: (string | number)[]) {
    if (!isRobot(seat)) return;
    await this.wait(seconds);
    this.match.receive(seat, verb, fields.join(':'));
  }

  /**
   * Runs a clock, or none with `Infinity`; completes with what ended the period, or with nothing when the time is up.
   * `play` sets up what happens meanwhile. When it is async, the period also ends with it, and with what it returns.
   */
  period<Result = void>(seconds: number, play: (period: Period<Result>) => Promise<Result> | void) {
    return new Promise<Result | undefined>((resolve) => {
      const period = new Period(this.match, resolve);
      this.keep(() => period.stop());
      void this.match.attempt(() => period.run(seconds, play));
    });
  }

  /** Ends all that goes on here. */
  stop() {
    this.isOver = true;
    for (const end of this.endings.splice(0)) end();
  }

  /** Has something done when this ends; the answer does it at once. */
  keep(end: () => void) {
    if (this.isOver) end();
    else this.endings.push(end);
    return end;
  }
}

export class Period<Result = void> extends Stretch {
  private readonly ticks: ((passed: number) => void)[] = [];
  private seconds = 0;
  private callOffCount?: () => void;

  constructor(
    readonly match: Match,
    private readonly resolve: (result?: Result) => void,
  ) {
    super();
  }

  /** Called after every second, the last one included, with the seconds that have passed. */
  everySecond(act: (passed: number) => void) {
    this.ticks.push(act);
  }

  /** Ends the period when a player leaves, or has had no line for so many seconds on end. */
  endWithout(seat: Seat, patience: number) {
    this.hear('离开房间', () => this.end(), seat);
    this.everySecond(() => this.match.room.absenceOf(seat) >= patience && this.end());
  }

  /** Ends the period before its time. */
  end(result?: Result) {
    if (this.isOver) return;
    this.stop();
    this.resolve(result);
  }

  async run(seconds: number, play: (period: this) => Promise<Result> | void) {
    if (this.isOver) return;
    this.seconds = seconds;
    this.countOn(1);
    const playing = play(this);
    if (playing) this.end(await playing);
  }

  /** Gives all its seconds once more. */
  startAnew() {
    this.callOffCount?.();
    this.countOn(1);
  }

  private countOn(passed: number) {
    this.callOffCount = this.after(1, () => {
      for (const tick of this.ticks) tick(passed);
      if (passed >= this.seconds) this.end();
      else this.countOn(passed + 1);
    });
  }
}
