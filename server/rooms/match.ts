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
  /** Does something later, unless the period ends or the answer calls it off. */
  after: (seconds: number, act: () => void) => () => void;
  /** Ends the period before its time. */
  end: (result?: Result) => void;
}

/** One match as the rules of a game see it. Time stands still while nobody is there to play. */
export class Match {
  private ears = new Map<string, Ear>();

  constructor(readonly room: Room) {}

  /** All that one player has to know at this moment: sent with `show`, and to whoever comes back. */
  state: (seat: Seat) => Partial<RoomFrame> = () => ({});

  /** The room's words in random order. */
  get words(): Word[] {
    return this.room.words;
  }

  /** Everybody who has not left, robots too. */
  get players() {
    return this.room.players;
  }

  /** Sends one frame: to everybody, or to those named. */
  tell(tag: string, fields: Partial<RoomFrame> = {}, to = this.players) {
    this.room.tell(tag, fields, to);
  }

  /** Sends everybody a frame with his state. */
  show(tag: string, more?: Partial<RoomFrame>) {
    this.room.show(tag, more);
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
    return new Promise<Result | undefined>((resolve, reject) => {
      const plans: (() => void)[] = [];
      const ears = (this.ears = new Map<string, Ear>());
      let tick: (passed: number) => void = () => undefined;
      let isOver = false;

      /** A fault in the rules ends this match, and not the server with all its rooms. */
      const attempt = (act: () => void) => {
        try {
          act();
        } catch (problem) {
          reject(problem as Error);
          end();
        }
      };
      const after = (delay: number, act: () => void) => {
        const callOff = this.room.clock.after(delay, () => attempt(act));
        if (isOver) callOff();
        else plans.push(callOff);
        return callOff;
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
          else if (!isOver) run(passed + 1);
        });

      run(1);
      play({
        everySecond: (act) => (tick = act),
        hear: (verb, act, from) =>
          ears.set(verb, (seat, fields) => {
            if (!from || from === seat) attempt(() => act(seat, fields));
          }),
        after,
        end,
      });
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
