import type { FinalPlan } from '../competition/contests.ts';
import type { Question } from '../competition/kinds/index.ts';
import type { Seat } from '../rooms/seat.ts';
import type { Sheet } from './sheet.ts';

interface About {
  round: number;
  plan: FinalPlan;
  question: Question;
  /** The word that the referee has put aside for it. */
  first?: Question;
  /** Who is asked. */
  seats: Seat[];
}

/** One word of a group match, and what those make of it who are asked for it, by their logins. */
export class Call {
  readonly typed = new Map<number, string>();
  /** Who has submitted, and whether he is right. */
  readonly verdicts = new Map<number, boolean>();
  /** Whoever comes back without having heard the word hears it then. */
  readonly heard = new Set<number>();
  takesAnswers = false;
  /** Seconds of preparation, or those that are left to answer, once the word was heard. */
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

  /** The first answer counts. */
  submit(login: number, text: string) {
    const { round, plan } = this.about;
    this.typed.set(login, text);
    this.verdicts.set(login, this.sheets.get(login)!.answer(round, text, this.left ?? plan.seconds, true));
  }

  /** What was typed and not submitted stays in the results. */
  close() {
    if (!this.takesAnswers) return;
    this.takesAnswers = false;
    for (const [login, text] of this.typed)
      if (!this.verdicts.has(login)) this.sheets.get(login)!.answer(this.about.round, text, 0, false);
  }
}
