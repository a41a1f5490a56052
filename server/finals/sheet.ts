import type { UserInfo } from '../../contract/records/user.ts';
import { entryIn, freshGames, keepEntry } from '../competition/entries.ts';
import type { Stage } from '../competition/contests.ts';
import { kinds, type Question } from '../competition/kinds/index.ts';
import { endGame, pointsOf, startGame } from '../competition/play.ts';

/** What one pupil is asked in a final and answers. It is kept with his entry, from which rankings and results follow. */
export class Sheet {
  /** The games of an earlier run of the match are none of ours. */
  private readonly id: number | undefined;

  constructor(
    private readonly stage: Stage,
    readonly player: UserInfo,
  ) {
    this.id = this.entry?.id;
  }

  get entry() {
    const entry = entryIn(this.stage, this.player.id);
    return entry && (this.id === undefined || entry.id === this.id) ? entry : undefined;
  }

  get number() {
    return this.entry?.number ?? 0;
  }

  get points() {
    return pointsOf(this.entry?.games ?? []);
  }

  /** A match that broke off, as when the server was started again, is played from its beginning. */
  begin() {
    const { entry } = this;
    if (!entry) return;
    entry.games = freshGames(this.stage, entry.group);
    this.keep();
  }

  /** Each round is a game of its own. The words so far are kept at once, and outlive the server. */
  ask(round: number, question: Question) {
    const game = this.entry?.games[round];
    if (!game) return;
    startGame(game);
    game.questions.push(question);
    this.keep();
  }

  /** The referee has taken another word: what was answered to the last one is forgotten. */
  replace(round: number, question: Question) {
    const game = this.entry?.games[round];
    if (!game) return;
    game.questions.splice(-1, 1, question);
    game.answers = game.answers.filter(({ index }) => index < game.questions.length - 1);
    this.keep();
  }

  /** What was not submitted earns nothing. */
  answer(round: number, text: string, left: number, isSubmitted: boolean) {
    const game = this.entry?.games[round];
    if (!game || !text) return false;
    const index = game.questions.length - 1;
    const isRight = isSubmitted && kinds[game.alias].isRight(game.questions[index]!, text);
    game.answers.push({ index, text, isRight, left, ...(!isSubmitted && { isUnsent: true }) });
    this.keep();
    return isRight;
  }

  /** Whoever was asked nothing has not played yet. */
  end() {
    const games = this.entry?.games ?? [];
    if (games.every(({ questions }) => questions.length === 0)) return;
    games.forEach(endGame);
    this.keep();
  }

  private keep() {
    if (this.entry) keepEntry(this.player.id, this.entry);
  }
}
