import type { RoomFrame } from '../../contract/rooms.ts';
import type { RoomAnswerItem, RoomRankEntry } from '../../contract/records/room.ts';
import type { Word } from '../words/index.ts';
import type { Room } from './room.ts';
import type { Seat } from './seat.ts';

/** How a match went: computed from what was really answered. */
export interface Outcome {
  /** The players, the best one first. */
  ranking: RoomRankEntry[];
  /** What was answered, in the order of play; without it the ranking says everything. */
  answers?: (RoomAnswerItem & { user_id: number })[];
}

type Ear = (seat: Seat, fields: string[]) => void;

/** What a game may do while a clock runs. */
export interface Period<Result> {
  /** Called after every second, the last one included, with the seconds that have passed. */
  everySecond: (act: (passed: number) => void) => void;
  /** What players send: by anybody, or by one player only. The payload comes cut at its colons. */
  hear: (verb: string, act: Ear, from?: Seat) => void;
  after: (seconds: number, act: () => void) => void;
  /** Ends the period before its time. */
  end: (result?: Result) => void;
}

/** One match as the rules of a game see it. Time stands still while nobody is there to play. */
export class Match {
  readonly words: Word[];
  private ears = new Map<string, Ear>();

  constructor(readonly room: Room) {
    this.words = room.options.source.pick();
  }

  /** What a player who comes back in the middle has to know. */
  state: (seat: Seat) => Partial<RoomFrame> = () => ({});

  /** Everybody who has not left, robots too. */
  get players() {
    return this.room.players;
  }

  /** Sends one frame: to everybody, or to those named. */
  tell(tag: string, fields: Partial<RoomFrame> = {}, to = this.players) {
    this.room.tell(tag, fields, to);
  }

  tellOthers(seat: Seat, tag: string, fields?: Partial<RoomFrame>) {
    this.tell(
      tag,
      fields,
      this.players.filter((player) => player !== seat),
    );
  }

  wait(seconds: number) {
    return this.room.clock.wait(seconds);
  }

  /** Runs a clock; completes with what ended it early, or with nothing when the time is up. */
  period<Result = void>(seconds: number, play: (period: Period<Result>) => void) {
    return new Promise<Result | undefined>((resolve) => {
      const plans: (() => void)[] = [];
      const ears = (this.ears = new Map<string, Ear>());
      let tick: (passed: number) => void = () => undefined;
      let isOver = false;

      const after = (delay: number, act: () => void) => {
        if (!isOver) plans.push(this.room.clock.after(delay, act));
      };
      const end = (result?: Result) => {
        isOver = true;
        ears.clear();
        for (const callOff of plans) callOff();
        resolve(result);
      };
      const run = (passed: number) =>
        after(1, () => {
          tick(passed);
          if (passed === seconds) end();
          else run(passed + 1);
        });

      play({
        everySecond: (act) => (tick = act),
        hear: (verb, act, from) =>
          ears.set(verb, (seat, fields) => {
            if (!from || from === seat) act(seat, fields);
          }),
        after,
        end,
      });
      run(1);
    });
  }

  /** Hands what a player sent to whatever period is running. */
  hear(seat: Seat, verb: string, payload: string) {
    this.ears.get(verb)?.(seat, payload.split(':'));
  }

  /** Ends the match with its last frame, which whoever comes later sees too. */
  end(tag: string, fields: Partial<RoomFrame> = {}, outcome?: Outcome) {
    this.room.finish(tag, fields, outcome);
  }
}
