import { settings } from '../settings.ts';

interface Alarm {
  /** Seconds of play until it rings. */
  left: number;
  act: () => void;
  startedAt: number;
  timer?: NodeJS.Timeout;
}

/** The time of one room. It runs at the speed that the settings give to games, and it can stand still. */
export class Clock {
  private readonly alarms = new Set<Alarm>();
  private running = false;

  /** Does something in so many seconds; the answer calls it off. */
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
    for (const alarm of this.alarms) this.start(alarm);
  }

  pause() {
    if (!this.running) return;
    this.running = false;
    for (const alarm of this.alarms) {
      clearTimeout(alarm.timer);
      alarm.left -= ((Date.now() - alarm.startedAt) / 1000) * settings.gameSpeed;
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
