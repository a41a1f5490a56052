import type { LetterChainCell, RoomRankEntry } from '../../contract/records/room.ts';
import type { RoomFrame, RoomTag, RoomTags, RoundItem, SeatInfo } from '../../contract/rooms.ts';
import { cardsOf } from './answers.ts';
import type { Match } from './match.ts';
import { rank, type Outcome } from './outcome.ts';
import type { Period, Stretch } from './period.ts';
import { isRobot, seatInfo, type Seat } from './seat.ts';

/** What a game of rounds adds to what all of them share. */
export interface RoundGame {
  /** What is asked for, round by round. */
  items: RoundItem[];
  /** Plays one round, up to its last verdict. */
  play: (table: Table) => Promise<void>;
  /** The last words of a match. */
  ending?: RoomTag;
  /** What its pages read of a player beside what all games tell, in frames and in the ranking. */
  seat?: (seat: Seat, table: Table) => Partial<SeatInfo>;
  rank?: (seat: Seat, table: Table) => Partial<RoomRankEntry>;
  /** The ranking says everything, and there is no answer card. */
  ranksOnly?: true;
  /** The buzz button tells how many seconds of the round are left. */
  timesBuzz?: true;
  /** When nobody has buzzed for so many seconds, nobody seems to know the answer: all learn it. */
  buzzWithin?: number;
  /** Robots leave pupils at least so many seconds to buzz first, and up to twice as many: 2 if the game names none. */
  robotsBuzzAfter?: number;
  /**
   * A player whose answer was wrong leaves another pupil the same head start as one who has answered nothing. Without
   * this a player who buzzes at once and answers anything would keep the others from playing.
   */
  restsAfterMiss?: true;
}

/** The time of a round: it is over when nobody knows the answer. */
type RoundTime = Stretch & { end: () => void };

interface Answer {
  round: number;
  seat: Seat;
  text: string;
  /** Also where it earns no points. */
  isRight: boolean;
  points: number;
  /** What he picked, in games that let him choose before he answers. */
  picked?: string;
}

/** A turn that a player has buzzed for, and what he has failed to do in it. */
interface Waste {
  seat: Seat;
  failure: '没有作答' | '没有答对';
}

/** The others wait so many seconds for a player who is away. */
export const patience = 5;

/** Nobody has the turn, and nobody had it yet. */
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

/** A player who has wasted the turn that he had buzzed for leaves the others so many seconds at the next buzz. */
const headStart = 5;

/**
 * What lies on the table in games of rounds: the item that is asked for, whose turn it is, and what has been answered.
 * The pages of these games keep nothing of their own, so each frame carries all that they show: send frames with
 * `show` alone. When only one player is left, the match ends with what was answered.
 */
export class Table {
  round = 0;
  private state: Partial<RoomFrame> = {};
  private readonly answers: Answer[] = [];
  private readonly letters: LetterChainCell[][] = [];
  private turns = 0;
  /** Who had the turn since everybody could buzz. */
  private tried = new Set<Seat>();
  /**
   * Who has wasted the turn that he had buzzed for. He rests at the next buzz, and only then, unless others waste their
   * turns right after him: two players who buzz in turn and answer anything would keep a third one from playing.
   */
  private wasted: Waste[] = [];
  private resting: Waste[] = [];
  /** Until the clock of the round stops, and what the clock will show when nobody may buzz any more. */
  private secondsLeft = 0;
  private buzzEndsAt = 0;
  /** Everybody who sat down to play, also those who have left. */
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

  /** The players as pages show them, with what they gave in this round. Nobody is put out. */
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

  /** How long somebody may take for his next letter, pick or tile. */
  get secondsToAct() {
    return this.match.room.isPractice ? 5 : 8;
  }

  /** Changes what lies on the table, and shows it to everybody. */
  show(tags: RoomTags, changes: Partial<RoomFrame> = {}) {
    this.state = { ...this.state, ...changes };
    this.match.show(tags);
  }

  /** Clears the table for the next round. */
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

  /** Puts the right answer into the box, where it stays until the round is over, also for whoever comes back. */
  solve() {
    this.state = { ...this.state, _inputting_content: this.word };
  }

  /** Runs the clock of the round, which everybody sees; completes like a period. After it nobody can act any more. */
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
   * Lets everybody buzz, and tells of it with a tag; completes with whoever is first. Robots give pupils a start. When
   * nobody buzzes, the time of the round is over.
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
    return new Promise(() => undefined); // nobody goes on in a time that is over
  }

  /** The same once more, when nobody could answer or there is more to be found. */
  async buzzAgain(time: RoundTime) {
    await time.wait(1); // to see the verdict
    for (const passed of [1, 2, 3]) {
      this.show('#抢答前的3秒倒计时#', { ...nobody, _downtime3: passed });
      await time.wait(1);
    }
    return this.buzz(time, '重新抢答');
  }

  /** The fields that give somebody the turn, for the frame that tells of it. */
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
   * Hears whoever has the turn, while he sees the seconds that he has left; completes like a period. The others listen
   * to the clips that he asks for. In practice, where no other pupil waits, he then has all his seconds again: it takes
   * some of them to ask aloud, and to listen. A turn is over just before the round is, so that what he has given counts.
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
    /** What he has typed may still be on its way, or lost with his line: then he has his time again. */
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

  /**
   * Gives the turn to the next player who has not tried yet, once everybody has seen who failed. Completes with him. In
   * games where all take turns anyway it is the one who sits next.
   */
  async passTurn(time: Stretch, from: Seat, more: Partial<RoomFrame> = {}) {
    await time.wait(1.5);
    const others = this.match.othersThan(from);
    const other = others.find((seat) => !this.tried.has(seat)) ?? others[0]!;
    this.show('', { ...this.turnOf(other), _change_people_num: 1, ...more });
    return other;
  }

  /**
   * Keeps an answer for the results. A right one earns a point, if it earns no more. A part of an answer does not tell
   * how well somebody plays.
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

  /** Somebody is always free to buzz: when all have wasted their turns, only the last of them rests. */
  private noteWaste(waste: Waste) {
    const all = [...this.wasted.filter(({ seat }) => seat !== waste.seat), waste];
    this.wasted = all.length < this.match.players.length ? all : [waste];
  }

  private restOf(seat: Seat) {
    return this.resting.find((waste) => waste.seat === seat);
  }

  /** Keeps a letter, or a whole word, for rankings that show each of them. */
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
   * Ends the match with what was answered so far. Some pages hear it only when the list ends with this round, so it is
   * cut there.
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
