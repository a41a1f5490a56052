import { settings } from '../settings.ts';

interface Alarm {
  /** Seconds of play until it rings. */
  left: number;
  act: () => void;
  startedAt: number;
  timer?: NodeJS.Timeout;
}

/** Seconds of play since a moment. Correct only if the clock has run since then. */
const since = (moment: number) => ((Date.now() - moment) / 1000) * settings.gameSpeed;

/** The time of one room. It runs at the speed that the settings give to games, and it can be paused. */
export class Clock {
  private readonly alarms = new Set<Alarm>();
  private running = false;
  private startedAt = 0;
  private ranBefore = 0;

  /** Seconds of play so far. */
  get seconds() {
    return this.ranBefore + (this.running ? since(this.startedAt) : 0);
  }

  /** Calls `act` after some seconds of play. Returns a function that cancels this. */
  after(seconds: number, act: () => void) {
    const alarm: Alarm = { left: seconds, act, startedAt: 0 };
    this.alarms.add(alarm);
    if (this.running) this.start(alarm);
    return () => {
      clearTimeout(alarm.timer);
      this.alarms.delete(alarm);
    };
  }

  wait(seconds: number) {
    return new Promise<void>((resolve) => this.after(seconds, resolve));
  }

  run() {
    if (this.running) return;
    this.running = true;
    this.startedAt = Date.now();
    for (const alarm of this.alarms) this.start(alarm);
  }

  pause() {
    if (!this.running) return;
    this.ranBefore = this.seconds;
    this.running = false;
    for (const alarm of this.alarms) {
      clearTimeout(alarm.timer);
      alarm.left -= since(alarm.startedAt);
    }
  }

  private start(alarm: Alarm) {
    alarm.startedAt = Date.now();
    alarm.timer = setTimeout(
      () => {
        this.alarms.delete(alarm);
        alarm.act();
      },
      (Math.max(0, alarm.left) * 1000) / settings.gameSpeed,
    );
  }
}
