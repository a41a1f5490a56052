import type { LetterChainCell, RoomRankEntry } from '../../contract/records/room.ts';
import type { RoomFrame, RoomTag, RoomTags, RoomVerb, RoundItem, SeatInfo } from '../../contract/rooms.ts';
import { cardsOf, isLetter } from './answers.ts';
import type { Match } from './match.ts';
import { rank, type Outcome } from './outcome.ts';
import type { Period, Stretch } from './period.ts';
import { isRobot, seatInfo, type Seat } from './seat.ts';

/** What a game adds to the order of play that all games in rounds share. */
export interface RoundGame {
  /** The questions, one for each round. */
  items: RoundItem[];
  /** Plays one round, up to its last verdict. */
  play: (table: Table) => Promise<void>;
  /** The tag that ends the match. */
  ending?: RoomTag;
  /** Fields of a player that only this game has, in frames and in the ranking. */
  seat?: (seat: Seat, table: Table) => Partial<SeatInfo>;
  rank?: (seat: Seat, table: Table) => Partial<RoomRankEntry>;
  /** The ranking contains everything, so there is no answer card. */
  ranksOnly?: true;
  /** The buzz button shows how many seconds are left to press it. */
  timesBuzz?: true;
  /**
   * The number of seconds without a buzz after which all players are told the answer, because no player seems to know
   * it.
   */
  buzzWithin?: number;
  /** How many seconds robots leave pupils to buzz first. They may take up to twice as long. The default is 2. */
  robotsBuzzAfter?: number;
  /**
   * A player whose answer was wrong gives the others the same head start as a player without an answer. Otherwise he
   * could buzz at once, answer anything, and keep the others from playing.
   */
  restsAfterMiss?: true;
}

/** The commands for typed letters. */
export type LetterVerb = Extract<RoomVerb, `点击字母按键${string}`>;

/** The time of a round. It is ended early when no player knows the answer. */
type RoundTime = Stretch & { end: () => void };

interface Answer {
  round: number;
  seat: Seat;
  text: string;
  /** True also for a right answer that earns no points. */
  isRight: boolean;
  points: number;
  /** What the player has picked, in games where he chooses before he answers. */
  picked?: string;
}

/** A turn that a player has buzzed for and wasted, with the reason. */
interface Waste {
  seat: Seat;
  failure: '没有作答' | '没有答对';
}

/** How many seconds the others wait for a player who is offline. */
export const patience = 5;

/** The fields of a frame when no player has the turn, and none has had it yet. */
export const nobody = {
  _user_id: '',
  _user_group_id: '',
  _master_user_id: '',
  _master_user_group_id: '',
  _inputting_content: '',
  _select_item: 0,
  _change_people_num: 0,
  _note: '',
} as const;

/** How many seconds earlier the others may buzz after a player has wasted the turn that he had buzzed for. */
const headStart = 5;

/**
 * The state of a game in rounds: the current item, whose turn it is, and all answers. The pages of these games keep no
 * state of their own, so each frame carries everything that they show. Send frames only with `show`. When only one
 * player is left, the match ends with the answers so far.
 */
export class Table {
  round = 0;
  private state: Partial<RoomFrame> = {};
  private readonly answers: Answer[] = [];
  private readonly letters: LetterChainCell[][] = [];
  private turns = 0;
  /** The players who have had the turn since the buzz last opened. */
  private tried = new Set<Seat>();
  /**
   * The players who have wasted the turn that they had buzzed for, since the last turn that was not wasted. Together
   * they rest when the buzz opens next. Otherwise two players could buzz in turn, answer anything, and keep a third one
   * from playing.
   */
  private wasted: Waste[] = [];
  /** The players who rest: they cannot buzz before the head start of the others is over. */
  private resting: Waste[] = [];
  /** Seconds left on the clock of the round, and the number that will be left when the buzz closes. */
  private secondsLeft = 0;
  private buzzEndsAt = 0;
  /** All players who began the match, including those who have left. */
  private readonly players: Seat[];

  constructor(
    readonly match: Match,
    private readonly game: RoundGame,
  ) {
    this.players = match.players;
    match.state = (seat) => {
      const waste = this.restOf(seat);
      return {
        ...this.state,
        ...(waste && {
          _quick_answer_status: 1,
          _note: `您上次抢答后${waste.failure}，请让其他选手先抢${headStart}秒`,
        }),
        _total_user_info: this.seats,
      };
    };
    match.breakOff = () => this.finish();
    match.hear('离开房间', () => match.players.length < 2 && this.finish());
  }

  get item() {
    return this.game.items[this.round - 1]!;
  }

  get word() {
    return this.item.word;
  }

  get isLastRound() {
    return this.round === this.game.items.length;
  }

  /** The players as pages show them, with their answers in this round. No player is eliminated. */
  get seats() {
    return this.match.players.map((seat) => {
      const last = this.answers.findLast((answer) => answer.seat === seat && answer.round === this.round);
      return seatInfo(seat, {
        status: 4,
        yes_num: this.pointsOf(seat),
        answer: last?.text ?? '',
        ok_status: last?.isRight ? 1 : 0,
        is_promotion: 1,
        ...this.game.seat?.(seat, this),
      });
    });
  }

  /** Seconds that a player has for his next letter, pick or tile. */
  get secondsToAct() {
    return this.match.room.isPractice ? 5 : 8;
  }

  /** Changes the state, and sends it to all players. */
  show(tags: RoomTags, changes: Partial<RoomFrame> = {}) {
    this.state = { ...this.state, ...changes };
    this.match.show(tags);
  }

  /** Resets the state for the next round. */
  begin() {
    this.round += 1;
    this.tried.clear();
    this.letters.push([]);
    this.state = {
      ...nobody,
      _quick_answer_status: 1,
      _round: this.round,
      _test_wordlist: this.game.items.map(({ word }) => ({ word })),
      _wordlist: [this.item],
      _word: this.word,
      _answer: this.word,
    };
    this.show('本轮信息：轮次');
  }

  /** Shows the right answer until the round is over, also to players who come back. */
  solve() {
    this.state = { ...this.state, _inputting_content: this.word };
  }

  /**
   * Runs the clock of the round, which all players see. Resolves like a period. After that no player can act any more.
   */
  async runClock<Result>(
    seconds: number,
    field: '_downtime45' | '_downtime60' | '_downtime120' | '_downtime180',
    play: (time: Period<Result>) => Promise<Result> | void,
  ) {
    const result = await this.match.period<Result>(seconds, (time) => {
      this.secondsLeft = seconds;
      this.buzzEndsAt = 0;
      time.everySecond((passed) => {
        this.secondsLeft = seconds - passed;
        this.show('#比赛进行中#', { [field]: passed, ...this.timeToBuzz });
      });
      return play(time);
    });
    this.state = { ...this.state, _user_id: '', _user_group_id: '', _quick_answer_status: 1 };
    return result;
  }

  private get timeToBuzz() {
    return this.game.timesBuzz ? { _qiangda3: this.secondsLeft - this.buzzEndsAt } : {};
  }

  /**
   * Opens the buzz with a frame that has the given tag. Resolves to the player who is first. Robots give pupils a head
   * start. When no player buzzes, the round ends.
   */
  async buzz(time: RoundTime, tag: RoomTags = ''): Promise<Seat> {
    const { buzzWithin = Infinity, robotsBuzzAfter = 2 } = this.game;
    const { players } = this.match;
    this.tried.clear();
    this.buzzEndsAt = Math.max(0, this.secondsLeft - buzzWithin);
    this.resting = this.wasted;
    this.show(tag, { ...nobody, _quick_answer_status: '0', ...this.timeToBuzz });
    const first = await time.period<Seat>(buzzWithin, (open) => {
      open.hear('抢答', (_, seat) => this.restOf(seat) || open.end(seat));
      if (this.resting.length > 0)
        open.after(headStart, () => {
          this.resting = [];
          this.show('');
        });
      for (const seat of players) open.robotSends(seat, robotsBuzzAfter * (1 + Math.random()), '抢答');
    });
    this.resting = [];
    this.buzzEndsAt = 0;
    if (first) return first;
    this.wasted = [];
    time.end();
    return new Promise(() => undefined); // the round is over, so this must stay pending
  }

  /** Opens the buzz once more, when no player could answer or there is more to find. */
  async buzzAgain(time: RoundTime) {
    await time.wait(1); // time to see the verdict
    for (const passed of [1, 2, 3]) {
      this.show('#抢答前的3秒倒计时#', { ...nobody, _downtime3: passed });
      await time.wait(1);
    }
    return this.buzz(time, '重新抢答');
  }

  /** The fields that give a player the turn. They belong in the frame that announces it. */
  turnOf(seat: Seat): Partial<RoomFrame> {
    this.tried.add(seat);
    const holder = { _user_id: seat.userId, _user_group_id: seat.id, _turn: ++this.turns };
    const first = this.state._master_user_group_id
      ? {}
      : { _master_user_id: seat.userId, _master_user_group_id: seat.id };
    const _index = this.match.players.indexOf(seat);
    return { ...holder, ...first, _index, _quick_answer_status: 1, _inputting_content: '' };
  }

  /**
   * Listens to the player whose turn it is, and shows how many seconds he has left. Resolves like a period. The others
   * hear the clips that he asks for. In practice no other pupil waits, so a clip gives the player all his seconds
   * again: asking aloud and listening take some of them. A turn ends just before the round does, so that his answer
   * counts.
   */
  act<Result>(
    time: Stretch,
    seat: Seat,
    seconds: number,
    play: (turn: Period<Result>) => Promise<Result> | void,
    field: '_downtime5' | '_downtime20' = '_downtime5',
  ) {
    const tag = field === '_downtime20' ? '20秒倒计时' : '';
    const left = (passed = 0) => ({ [field]: Math.min(seconds - passed, this.secondsLeft) });
    this.show(tag, { ...left(), _downtime_type: tag ? 20 : 5 });
    /**
     * The player's last letters may still be on their way, or lost with his connection. In this case he has his time
     * again.
     */
    const closeTurn = async (turn: Period<Result>) => {
      if (isRobot(seat) || (await this.match.room.reaches(seat)) || !seat.isAwaited) turn.end();
      else turn.startAnew();
    };
    return time.period<Result>(Infinity, (turn) => {
      turn.everySecond((passed) => {
        if (passed <= seconds) this.show(tag, left(passed));
        if (this.secondsLeft <= 1) turn.end();
        else if (passed >= seconds) void closeTurn(turn);
      });
      turn.endWithout(seat, patience);
      for (const clip of ['play_word', 'play_definition', 'play_sentence'] as const) {
        const relay = () => {
          this.match.show(clip, {}, this.match.othersThan(seat));
          if (!this.match.room.isPractice || this.secondsLeft <= 1) return;
          turn.startAnew();
          this.show(tag, left());
        };
        turn.hear(clip, relay, seat);
      }
      return play(turn);
    });
  }

  /** Listens to the letters that a player types for the current word. */
  hearLetters(turn: Stretch, seat: Seat, verb: LetterVerb, act: (letter: string) => unknown) {
    turn.hear(verb, ([, about, letter = '']) => about === this.word && isLetter(letter) && act(letter), seat);
  }

  /**
   * Gives the turn to the next player who has not tried yet, after all players have seen who failed. Resolves to that
   * player. In games where the players take turns anyway, it is the one on the next seat.
   */
  async passTurn(time: Stretch, from: Seat, more: Partial<RoomFrame> = {}) {
    await time.wait(1.5);
    const others = this.match.othersThan(from);
    const other = others.find((seat) => !this.tried.has(seat)) ?? others[0]!;
    this.show('', { ...this.turnOf(other), _change_people_num: 1, ...more });
    return other;
  }

  /**
   * Stores an answer for the results. A right answer earns one point, unless `points` says more. A part of an answer
   * does not show how well a player plays, so robots do not adapt to it.
   */
  note(
    seat: Seat,
    text: string,
    isRight: boolean,
    { points = 1, picked, isPart }: { points?: number; picked?: string; isPart?: boolean } = {},
  ) {
    if (!isPart) this.match.skill.note(seat, isRight);
    if (seat.id === this.state._master_user_group_id) {
      const mustRest = this.game.restsAfterMiss && !isRight && this.match.room.people.length > 1;
      if (!text && !picked) this.noteWaste({ seat, failure: '没有作答' });
      else if (mustRest) this.noteWaste({ seat, failure: '没有答对' });
      else this.wasted = [];
    }
    this.answers.push({ round: this.round, seat, text, picked, isRight, points: isRight ? points : 0 });
  }

  /** At least one player is always free to buzz. When all have wasted their turns, only the last of them rests. */
  private noteWaste(waste: Waste) {
    const all = [...this.wasted.filter(({ seat }) => seat !== waste.seat), waste];
    this.wasted = all.length < this.match.players.length ? all : [waste];
  }

  private restOf(seat: Seat) {
    return this.resting.find((waste) => waste.seat === seat);
  }

  /** Stores a letter, or a whole word, for rankings that show each of them. */
  noteLetters(seat: Seat, given: string, wanted: string) {
    this.letters[this.round - 1]!.push({
      user_group_id: seat.id,
      user_answer: given,
      zmjl_answer: wanted,
      ok_status: given === wanted ? 1 : 0,
    });
  }

  answersOf(seat: Seat) {
    return this.answers.filter((answer) => answer.seat === seat);
  }

  pointsOf(seat: Seat) {
    return this.answersOf(seat).reduce((sum, { points }) => sum + points, 0);
  }

  /**
   * Ends the match with the answers so far. Some pages accept the end only in the last round of the list, so the list
   * is cut here.
   */
  finish(ending = this.game.ending ?? '#比赛结束#') {
    const _test_wordlist = this.game.items.slice(0, this.round).map(({ word }) => ({ word }));
    const state = { ...this.state, _test_wordlist, _total_user_info: this.seats, _gameStatus: 100 };
    this.match.finish(ending, state, this.outcome);
  }

  private get outcome(): Outcome {
    const list = this.letters.some((letters) => letters.length > 0) ? this.letters : undefined;
    const scores = this.players.map((seat) => ({
      seat,
      count: this.pointsOf(seat),
      more: { round: this.round, list, ...this.game.rank?.(seat, this) },
    }));
    if (this.game.ranksOnly) return { ranking: rank(scores) };
    const words = this.game.items.slice(0, this.round).map(({ word }) => word);
    const answers = cardsOf(this.players, words, (seat, _, round) => {
      const last = this.answersOf(seat).findLast((one) => one.round === round);
      const { text: answer = '', picked: select_item, isRight } = last ?? {};
      const { whole } = this.game.items[round - 1]!;
      return { whole, answer, select_item, ok_status: isRight ? 1 : 0 };
    });
    return { ranking: rank(scores), answers };
  }
}
