import type { UserInfo } from '../../contract/records/user.ts';
import { entryIn, freshGames, keepEntry } from '../competition/entries.ts';
import type { Stage } from '../competition/contests.ts';
import { kinds, type Question } from '../competition/kinds/index.ts';
import { endGame, pointsOf, startGame, type PlayedGame } from '../competition/play.ts';

/** On which sheet each entry is played now, by the ids of the entries. */
const inPlay = new Map<number, Sheet>();

/** What one pupil is asked in a final and answers. It is kept with his entry, from which rankings and results follow. */
export class Sheet {
  private games: PlayedGame[] = [];
  /** The entry for which this match counts. */
  private entryId?: number;

  constructor(
    private readonly stage: Stage,
    readonly player: UserInfo,
  ) {}

  get entry() {
    return entryIn(this.stage, this.player.id);
  }

  /** False when the stage has begun afresh since. */
  get isOfThisRun() {
    return this.entryId !== undefined && this.entry?.id === this.entryId;
  }

  get number() {
    return this.entry?.number ?? 0;
  }

  get points() {
    return pointsOf(this.games);
  }

  /** A match that broke off, as when the server was started again, is played from its beginning. */
  begin() {
    const { entry } = this;
    if (!entry) return;
    this.games = freshGames(this.stage, entry.group);
    this.entryId = entry.id;
    inPlay.set(entry.id, this);
    this.keep();
  }

  /** Each round is a game of its own. The words so far are kept at once, and outlive the server. */
  ask(round: number, question: Question) {
    const game = this.games[round];
    if (!game) return;
    startGame(game);
    game.questions.push(question);
    this.keep();
  }

  /** The referee has taken another word: what was answered to the last one is forgotten. */
  replace(round: number, question: Question) {
    const game = this.games[round];
    if (!game) return;
    game.questions.splice(-1, 1, question);
    game.answers = game.answers.filter(({ index }) => index < game.questions.length - 1);
    this.keep();
  }

  /** Tells whether it is right. What was not submitted earns nothing. */
  answer(round: number, text: string, left: number, isSubmitted: boolean) {
    const game = this.games[round];
    if (!game || !text) return false;
    const index = game.questions.length - 1;
    const isRight = isSubmitted && kinds[game.alias].isRight(game.questions[index]!, text);
    game.answers.push({ index, text, isRight, left, ...(!isSubmitted && { isUnsent: true }) });
    this.keep();
    return isRight;
  }

  /** Whoever was asked nothing has not played yet. */
  end() {
    if (this.games.some(({ questions }) => questions.length > 0)) {
      this.games.forEach(endGame);
      this.keep();
    }
    if (this.isInPlay) inPlay.delete(this.entryId!);
  }

  private get isInPlay() {
    return this.isOfThisRun && inPlay.get(this.entryId!) === this;
  }

  /** Nothing counts any more once the player has begun another match, or the stage has begun afresh. */
  private keep() {
    if (this.isInPlay) keepEntry(this.player.id, { ...this.entry!, games: this.games });
  }
}
