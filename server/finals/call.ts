import type { FinalPlan } from '../competition/contests.ts';
import type { Question } from '../competition/kinds/index.ts';
import type { Seat } from '../rooms/seat.ts';
import type { Sheet } from './sheet.ts';

interface About {
  round: number;
  plan: FinalPlan;
  question: Question;
  /** The first word, if the referee has replaced it. */
  first?: Question;
  /** The players who have to answer. */
  seats: Seat[];
}

/** One word of a group match, with the answers of the players, by the logins of their devices. */
export class Call {
  readonly typed = new Map<number, string>();
  /** The submitted answers: whether each is right. */
  readonly verdicts = new Map<number, boolean>();
  /** Players who have heard the word. Others hear it when they connect again. */
  readonly heard = new Set<number>();
  takesAnswers = false;
  /** Seconds until the clock starts, and the remaining seconds after the word was read. */
  readyIn = 0;
  left?: number;
  hasClock = false;

  constructor(
    readonly about: About,
    private readonly sheets: Map<number, Sheet>,
  ) {}

  get word() {
    return this.about.question.word;
  }

  asks(login: number) {
    return this.about.seats.some(({ userId }) => userId === login);
  }

  /** Stores a submitted answer. The caller ensures that only the first one counts. */
  submit(login: number, text: string) {
    const { round, plan } = this.about;
    this.typed.set(login, text);
    this.verdicts.set(login, this.sheets.get(login)!.answer(round, text, this.left ?? plan.seconds, true));
  }

  /** Ends the time for answers. Typed answers that were not submitted appear in the results. */
  close() {
    if (!this.takesAnswers) return;
    this.takesAnswers = false;
    for (const [login, text] of this.typed)
      if (!this.verdicts.has(login)) this.sheets.get(login)!.answer(this.about.round, text, 0, false);
  }
}
