import type { RefereeClip } from '../../contract/finals.ts';
import type { ChampionshipRecord, RankedSeat } from '../../contract/records/final.ts';
import type { RoomFrame } from '../../contract/rooms.ts';
import type { FinalStage } from '../competition/contests.ts';
import { kinds } from '../competition/kinds/index.ts';
import type { Line } from '../http/sockets.ts';
import { isAnswer } from '../rooms/answers.ts';
import {
  closeTurn,
  goesOn,
  hearSpeller,
  isRight,
  outcomeOf,
  playContest,
  sayWord,
  type Lead,
  type Turn,
} from '../rooms/games/contest.ts';
import type { Match } from '../rooms/match.ts';
import type { Period, Stretch } from '../rooms/period.ts';
import { isAway, isHere, isRobot, seatInfo, type Seat } from '../rooms/seat.ts';
import { isLeaving } from '../rooms/room.ts';
import { attend } from '../rooms/server.ts';
import { settings } from '../settings.ts';
import { findWord } from '../words/index.ts';
import { audioOf } from './clips.ts';
import { checkLines, checkLinesAt, Final, loginOf, nameOfRound, type FinalView } from './final.ts';
import type { Press, Referee } from './referee.ts';
import { canHaveChampion, isSupervised } from './title.ts';

/**
 * The number of seats in a match, and the number of players that robots fill up to. In a supervised match, a robot plays
 * only if there is a single pupil.
 */
const [seats, fewest, fewestSupervised] = [10, 4, 2];

/** When the clock is at 0, the speller's page submits the typed text. It has this many seconds to arrive. */
const grace = 2;

const clips: Partial<Record<Press, RefereeClip>> = {
  word: 'WORD_REFEREE',
  definition: 'DEFINITION_REFEREE',
  sentence: 'SENTENCE_REFEREE',
  part_of_speech: 'PART_OF_SPEECH_REFEREE',
};

/** The last match of an event: players spell one after the other, in the rounds of the spelling competition. */
export class Championship extends Final {
  private turns: Turn[] = [];
  private turn?: Turn;
  /** The end of the speller's time, on the room's clock. */
  private endsAt?: number;
  /** The pupils who were connected in one of their turns, by their logins. */
  private readonly spellers = new Set<number>();
  /** The players with their places, after the end of the match. */
  private ranking: RankedSeat[] = [];

  constructor(
    stage: FinalStage,
    group: number,
    referee: Referee,
    private readonly hasOthersBefore: () => boolean,
  ) {
    super(stage, group, referee, seats, {
      get fewest() {
        return isSupervised(stage, referee) ? fewestSupervised : fewest;
      },
    });
  }

  /** Ignores commands to leave the room, because a player could otherwise get another match with new words. */
  connect(line: Line, login: number) {
    const { room } = this;
    attend(
      line,
      {
        mode: room.mode,
        command: (user, verb, ...more) => void (isLeaving(verb) || room.command(user, verb, ...more)),
        hangUp: (listen) => room.hangUp(listen),
      },
      login,
    );
  }

  /**
   * A withdrawn player who has missed a word has finished. If the referee admits the player again, the player gets the
   * place back, but no second match.
   */
  override dismiss(login: number) {
    const isIn = this.turns.some((turn) => turn.seat.userId === login && (!turn.isOver || goesOn(turn)));
    // Players who have left this match may play in another one.
    if (!isIn && this.room.admits(login)) this.sheets.get(login)?.end();
    super.dismiss(login);
  }

  private get plan() {
    return this.stage.plans[0]!;
  }

  protected async play(match: Match) {
    this.beginSheets();
    this.referee.hear(match, (press, login) => {
      if (press === 'end_match') match.breakOff();
      if (press === 'accept' || press === 'reject') this.rule(match, login, press === 'accept');
    });
    await playContest(match, this.lead);
  }

  private readonly lead: Lead = {
    mostRounds: this.plan.count,
    open: (round) =>
      this.referee.hear(round, (press) => {
        if (press !== 'end_round') return;
        for (const turn of this.turns) if (!turn.isOver) turn.ruling ??= true; // players without a turn stay
        round.end();
      }),
    playTurn: (during, turn, draw) => this.playTurn(during, turn, draw),
    state: (turns, turn) => this.stateOf(turns, turn),
    end: (match, played, champions) => this.end(match, played, champions),
  };

  private get roundName() {
    const { turns } = this;
    const isLast = turns.filter(({ competes }) => competes).length === 1;
    return isLast ? '冠军词汇' : nameOfRound((turns[0]?.round ?? 1) - 1);
  }

  /** The speller's remaining seconds. */
  private get left() {
    return this.endsAt === undefined ? undefined : Math.max(0, this.endsAt - this.room.clock.seconds);
  }

  /**
   * Each frame contains the complete state. It also contains the server's time, because the clocks of devices can be
   * wrong.
   */
  private stateOf(turns: Turn[], turn: Turn): Partial<RoomFrame> {
    this.turns = turns;
    this.turn = turn;
    const server_time = Date.now() / 1000;
    const { left } = this;
    return {
      _round_tag_name: this.roundName,
      _test_wordlist: turns.map(({ seat, word, answer, typed, isOver }, index) => ({
        word,
        user_id: seat.userId,
        user_group_id: seat.id,
        word_audio: audioOf(word),
        ...(isOver &&
          typed && { spell_record: JSON.stringify([[0, word, answer ?? typed, index].join(':')]) }),
      })),
      server_time,
      ...(left !== undefined && { time_plus_60: server_time + left / settings.gameSpeed }),
    };
  }

  /** Plays one turn. Turns of robots do not wait for the referee. */
  private async playTurn(during: Stretch, turn: Turn, draw: () => string) {
    const { seat } = turn;
    const sheet = this.sheets.get(seat.userId);
    if (turn.ruling === undefined) this.judge(seat.userId, undefined); // earlier decisions were about earlier words
    if (sheet) await this.referee.awaits(during, 'start', 1);
    sheet?.ask(0, this.question(turn));
    while (!(await during.period<boolean>(Infinity, (period) => this.playWord(period, turn)))) {
      const { word } = turn;
      while (turn.word === word) turn.word = draw();
      turn.typed = '';
      sheet?.replace(0, this.question(turn));
      during.match.show('RESET_REFEREE');
    }
    if (sheet && (turn.typed || !isAway(seat))) this.spellers.add(seat.userId);
    if (sheet) await this.referee.awaits(during, 'next', 1);
  }

  private question({ word }: Turn) {
    return kinds[this.plan.alias].ask(findWord(word)!);
  }

  /** Resolves to false if the referee wants another word. */
  private async playWord(period: Period<boolean>, turn: Turn) {
    const { match } = period;
    this.referee.hear(period, (press) => {
      const clip = clips[press];
      if (press === 'reset_word' && !turn.isOver) period.end(false);
      if (clip)
        match.show(
          clip,
          clip === 'PART_OF_SPEECH_REFEREE' ? { data: audioOf(turn.word).part_of_speech.url } : {},
        );
    });
    await sayWord(period, turn);
    if (!turn.seat.hasLeft) await this.hearAnswer(period, turn);
    await closeTurn(period, turn);
    return true;
  }

  private async hearAnswer(during: Stretch, turn: Turn) {
    const { match } = during;
    const { seat } = turn;
    const others = () => match.othersThan(seat);
    let left = 0;
    turn.answer = await during.period<string>(this.plan.seconds + grace, (period) => {
      this.endsAt = this.room.clock.seconds + this.plan.seconds;
      period.keep(() => {
        left = Math.floor(this.left!);
        this.endsAt = undefined;
      });
      this.startClocks(period);
      period.everySecond((passed) => passed === this.plan.seconds - checkLinesAt && checkLines([seat]));
      const show = (text: string) => {
        if (text && !isAnswer(text)) return;
        turn.typed = text;
        match.show('', {}, others());
      };
      hearSpeller(period, turn, {
        relay: (clip) => match.show(clip, {}, others()),
        type: (text) => show(isRobot(seat) ? turn.typed + text : text),
        erase: show,
      });
      this.referee.hear(period, (press, login) => {
        if (press === 'next') period.end();
        if ((press === 'accept' || press === 'reject') && login === seat.userId)
          period.end(turn.typed || undefined);
      });
    });
    turn.typed = turn.answer ?? turn.typed;
    this.sheets.get(seat.userId)?.answer(0, turn.typed, left, turn.answer !== undefined);
  }

  /** Devices count down on their own. When the match was paused for a lost connection, they get the new end time. */
  private startClocks(period: Period<string>) {
    const told = () => Date.now() / 1000 + this.left! / settings.gameSpeed;
    let endsAt = 0;
    const tell = () => {
      if (Math.abs(told() - endsAt) < 1) return;
      endsAt = told();
      this.room.show('启动倒计时');
    };
    tell();
    period.everySecond(tell);
  }

  /** Applies the referee's decision about a player. */
  private rule(match: Match, login: number, isIn: boolean) {
    if (!this.judge(login, isIn)) return;
    const turn = this.turns.find(({ seat }) => seat.userId === login);
    if (turn) turn.ruling = isIn;
    match.show(isIn ? 'PROMOTED_REFEREE' : 'UNPROMOTED_REFEREE', { data: { user_id: login } });
  }

  /** The only player who is still in the match when the referee ends it early. */
  private get lastRemaining() {
    const competing = this.turns.filter(({ competes, seat }) => competes && isHere(seat));
    const [one, ...others] = competing.filter((turn) => !turn.isOver || goesOn(turn));
    const isDecided = one && others.length === 0 && (one.isOver || competing.length === 1);
    return isDecided ? [one.seat] : [];
  }

  private end(match: Match, played: Turn[], champions: Seat[]) {
    const hasTitle = canHaveChampion(this, this.spellers.size, this.hasOthersBefore());
    const winners = !hasTitle ? [] : champions.length > 0 ? champions : this.lastRemaining;
    const pupils = winners.filter((seat) => !isRobot(seat)); // pupils do not share the title with robots
    for (const [login, sheet] of this.sheets) {
      // The referee can still admit a withdrawn player again, who then plays in the next match.
      if (!this.room.admits(login)) continue;
      // An accepted word only lets the player go on. The places decide who is promoted.
      if (sheet.entry?.isPromoted) this.judge(login, undefined);
      sheet.end(pupils.some(({ userId }) => userId === login));
    }
    const outcome = outcomeOf(played, pupils.length > 0 ? pupils : winners);
    // Without a title, or without a winner and a right answer, there are no places.
    const hasPlaces =
      hasTitle && outcome.ranking.some(({ yousheng, yes_num = 0 }) => yousheng || yes_num > 0);
    // The places are those of the event's ranking, which has no robots here.
    const { byRanking } = this;
    const ranking = outcome.ranking.toSorted(
      (one, two) =>
        two.yousheng! - one.yousheng! || two.yes_num! - one.yes_num! || byRanking(one.user_id, two.user_id),
    );
    this.ranking = ranking.map(({ user_id, id, username, yousheng }, place) => {
      const seat = match.players.find((one) => one.id === id);
      const known = seat ? seatInfo(seat) : { id, user_id, username, has_left: 1 as const };
      return { ...known, status: 100, yousheng, ranking: yousheng ? 1 : hasPlaces ? place + 1 : 0 };
    });
    match.finish('晋级名单已出，结束比赛', { data: this.ranking }, outcome);
  }

  /** Players move up when the referee withdraws a better one. */
  protected override placeOf({ id }: Seat) {
    const place = this.ranking.find((one) => one.id === id)?.ranking;
    if (!place) return undefined; // the match has no places
    const isGone = ({ ranking, user_id }: RankedSeat) =>
      ranking < place && this.hasWithdrawn(Number(user_id));
    return place - this.ranking.filter(isGone).length;
  }

  recordFor(login: number): ChampionshipRecord {
    const { name, enName } = this.room.options.source;
    const isSpeller = this.endsAt !== undefined && this.turn?.seat.userId === login;
    return {
      is_finished: this.isOver ? 1 : 0,
      pcjj_inputting_content: isSpeller ? this.turn!.typed : '',
      test_time_length: Math.ceil(this.plan.seconds / settings.gameSpeed), // pages count in real seconds
      zubieName: name,
      zubieEnName: enName,
    };
  }

  view(): FinalView {
    const { turn, turns, left } = this;
    const stateOf = (one: Turn) =>
      one.isOver ? (isRight(one) ? 'right' : 'wrong') : one === turn ? 'called' : undefined;
    return {
      moment: turn
        ? `${this.roundName} ${turn.seat.username}${left === undefined ? '' : '正在拼写'}`
        : '等待开始',
      word: turn?.word,
      seconds: left === undefined ? undefined : Math.ceil(left),
      total: this.plan.seconds,
      isAnswering: left !== undefined,
      answers: new Map(
        turns.map((one) => [
          loginOf(one.seat),
          { typed: one.typed, state: stateOf(one), isCalled: one === turn },
        ]),
      ),
    };
  }
}
