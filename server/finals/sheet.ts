import type { UserInfo } from '../../contract/records/user.ts';
import { entryIn, freshGames, keepEntry, type Entry } from '../competition/entries.ts';
import type { Stage } from '../competition/contests.ts';
import { kinds, type Question } from '../competition/kinds/index.ts';
import { endGame, pointsOf, startGame, type PlayedGame } from '../competition/play.ts';

/** The sheet that is in use for each entry, by the ids of the entries. */
const inPlay = new Map<number, Sheet>();

/**
 * The words and answers of one pupil in a final. They are stored in the pupil's entry, which rankings and results read.
 */
export class Sheet {
  private games: PlayedGame[] = [];
  /** The entry that stores this match. */
  private entryId?: number;

  constructor(
    private readonly stage: Stage,
    /** The grade group of the match. */
    private readonly group: number,
    readonly player: UserInfo,
  ) {}

  get entry() {
    return entryIn(this.stage, this.player.id);
  }

  /** False if the stage has begun again meanwhile. */
  get isOfThisRun() {
    return this.entryId !== undefined && this.entry?.id === this.entryId;
  }

  get number() {
    return this.entry?.number ?? 0;
  }

  get points() {
    return pointsOf(this.games);
  }

  /** Starts the player's match from the beginning, also after an earlier match was interrupted by a restart. */
  begin(final: number, wasSupervised: boolean) {
    const { entry } = this;
    if (!entry) return;
    this.games = freshGames(this.stage, this.group);
    this.entryId = entry.id;
    inPlay.set(entry.id, this);
    this.keep({ final, wasSupervised });
  }

  /**
   * Adds a word to a round. Each round is a game of its own. Words are stored at once, so that they survive a restart.
   */
  ask(round: number, question: Question) {
    const game = this.games[round];
    if (!game) return;
    startGame(game);
    game.questions.push(question);
    this.keep();
  }

  /** Replaces the current word, and deletes the answer to the old one. */
  replace(round: number, question: Question) {
    const game = this.games[round];
    if (!game) return;
    game.questions.splice(-1, 1, question);
    game.answers = game.answers.filter(({ index }) => index < game.questions.length - 1);
    this.keep();
  }

  /** Stores an answer and returns whether it is right. Answers that were not submitted earn no points. */
  answer(round: number, text: string, left: number, isSubmitted: boolean) {
    const game = this.games[round];
    if (!game || !text) return false;
    const index = game.questions.length - 1;
    const isRight = isSubmitted && kinds[game.alias].isRight(game.questions[index]!, text);
    game.answers.push({ index, text, isRight, left, ...(!isSubmitted && { isUnsent: true }) });
    this.keep();
    return isRight;
  }

  /**
   * Ends the player's games, unless the player has got no word and so has not played. A player can win without a word,
   * if all others fail.
   */
  end(hasWon = false) {
    if (hasWon || this.games.some(({ questions }) => questions.length > 0)) this.games.forEach(endGame);
    const hasAnswered = this.games.some(({ answers }) => answers.length > 0);
    this.keep(hasWon ? { hasWon, isPromoted: true } : hasAnswered ? {} : { final: undefined });
    if (this.isInPlay) inPlay.delete(this.entryId!);
  }

  private get isInPlay() {
    return this.isOfThisRun && inPlay.get(this.entryId!) === this;
  }

  /** Stores the games, unless the player has begun another match or the stage has begun again. */
  private keep(more: Pick<Entry, 'hasWon' | 'isPromoted' | 'final' | 'wasSupervised'> = {}) {
    const { group, games } = this;
    if (this.isInPlay) keepEntry(this.player.id, { ...this.entry!, group, games, ...more });
  }
}
