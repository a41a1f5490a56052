import type { RoomVerb } from '../../contract/rooms.ts';
import type { Match } from './match.ts';
import { isRobot, type Seat } from './seat.ts';

/**
 * A part of the play: the whole match, or a period inside another part. When it ends, its timers and listeners end,
 * too, and every `await` inside it stays pending for ever. So the rules need no check like "is it still his turn?".
 */
export abstract class Stretch {
  abstract readonly match: Match;
  protected isOver = false;
  private readonly endings: (() => void)[] = [];

  /** Calls `act` after some seconds of play. Returns a function that cancels this. */
  after(seconds: number, act: () => unknown) {
    return this.keep(this.match.room.clock.after(seconds, () => void this.match.attempt(act)));
  }

  wait(seconds: number) {
    return new Promise<void>((resolve) => this.after(seconds, resolve));
  }

  /**
   * Listens to a command of all players, or of one. The payload is split at its colons. All listeners to a command are
   * called, whatever periods they belong to.
   */
  hear(verb: RoomVerb, act: (fields: string[], seat: Seat) => unknown, from?: Seat) {
    this.keep(
      this.match.listen((seat, said, payload) => {
        if (said === verb && (!from || from === seat))
          void this.match.attempt(() => act(payload.split(':'), seat));
      }),
    );
  }

  /** Lets a robot send a command after some seconds, as a pupil would. For pupils this does nothing. */
  async robotSends(seat: Seat, seconds: number, verb: RoomVerb, ...fields: (string | number)[]) {
    if (!isRobot(seat)) return;
    await this.wait(seconds);
    this.match.receive(seat, verb, fields.join(':'));
  }

  /**
   * Runs a clock, or none with `Infinity`. Resolves to the result that ended the period, or to undefined when the time
   * is up. `play` sets up what happens meanwhile. If it is async, the period also ends when it returns, with its
   * result.
   */
  period<Result = void>(seconds: number, play: (period: Period<Result>) => Promise<Result> | void) {
    return new Promise<Result | undefined>((resolve) => {
      const period = new Period(this.match, resolve);
      this.keep(() => period.stop());
      void this.match.attempt(() => period.run(seconds, play));
    });
  }

  /** Ends this part of the play, and everything that was started in it. */
  stop() {
    this.isOver = true;
    for (const end of this.endings.splice(0)) end();
  }

  /** Calls `end` when this part of the play ends. Returns `end`, so that it can also be called earlier. */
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

  /** Calls `act` after every second, including the last one, with the number of seconds that have passed. */
  everySecond(act: (passed: number) => void) {
    this.ticks.push(act);
  }

  /** Ends the period when the player leaves, or has been offline for `patience` seconds. */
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

  /** Starts the clock of the period again. */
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
