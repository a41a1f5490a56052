import {
  groupGameIds,
  type ClipCode,
  type FinalPhase,
  type RefereeAppMessage,
  type RefereeCode,
  type RefereeStatusMessage,
} from '../../contract/finals.ts';
import { isSeries, type FinalPlan, type FinalStage } from '../competition/contests.ts';
import { kinds, type Question } from '../competition/kinds/index.ts';
import type { Line } from '../http/sockets.ts';
import { isAnswer } from '../rooms/answers.ts';
import type { Match } from '../rooms/match.ts';
import type { Period, Stretch } from '../rooms/period.ts';
import { listen, prepareClips } from '../rooms/scenes.ts';
import { isAway, type Seat } from '../rooms/seat.ts';
import { saved } from '../store/index.ts';
import { wordSeconds } from '../voice/index.ts';
import type { Word } from '../words/index.ts';
import { Call } from './call.ts';
import { audioOf } from './clips.ts';
import { hasBound } from './devices.ts';
import { checkLines, checkLinesAt, Final } from './final.ts';
import { recordOf, viewOf } from './groupRecord.ts';
import type { Press, Referee } from './referee.ts';

/** Seconds for which the other players wait for a player with a broken connection. */
const patience = 20;

/** Seconds that an answer has to arrive after the end of the time. */
const onItsWay = 1;

/** The number of seats, enough for a whole grade group. */
const seats = 60;

/** The clips that the referee's buttons play on the devices. */
const clipsOf: Partial<Record<Press, ClipCode>> = {
  word: 'play_word_click',
  definition: 'play_definition',
  sentence: 'play_sentence',
  part_of_speech: 'play_part_of_speech',
};

/**
 * A final with a device for each player. Either all players answer the same word at the same time, or one player at a
 * time is called up and gets a word.
 */
export class GroupMatch extends Final {
  private readonly lines = new Map<number, Set<Line>>();
  phase: FinalPhase = 'INIT';
  round = 0;
  call?: Call;
  private words: Word[] = [];

  constructor(stage: FinalStage, group: number, referee: Referee) {
    super(stage, group, referee, seats, { forPupils: true });
  }

  override get info() {
    return { ...super.info, game_id: groupGameIds[this.stage.plans[0]!.alias] };
  }

  get isTogether() {
    return this.stage.match_type === 'ryjfs';
  }

  get prefix() {
    return this.isTogether ? 'ryjfs' : 'wzbzbs';
  }

  connect(line: Line, login: number) {
    const lines = this.lines.get(login) ?? new Set();
    this.lines.set(login, lines.add(line));
    // The room only needs to know that the player is connected.
    const isThere = Object.assign(() => undefined, { answers: line.answers });
    line.onEnd(() => {
      lines.delete(line);
      if (lines.size === 0) this.call?.heard.delete(login); // the player hears the word again after reconnecting
      this.room.hangUp(isThere);
    });
    line.hear((message) => this.take(login, message as RefereeAppMessage | null), { echoesBeats: true });
    this.room.command(login, '进入房间', '', isThere);
  }

  override dismiss(login: number) {
    this.tell(
      { content: '结束比赛' },
      this.room.people.filter(({ userId }) => userId === login),
    );
    super.dismiss(login);
  }

  private tell(frame: RefereeStatusMessage, to = this.room.people) {
    for (const { userId } of to) for (const line of this.lines.get(userId) ?? []) line.send(frame);
  }

  private enter(phase: FinalPhase, call: Call, content?: RefereeCode) {
    this.phase = phase;
    const { plan, seats } = call.about;
    const called = { game_status: phase, game_alias: plan.alias, ...(content && { content }) };
    this.tell(called, seats);
    if (phase === 'ANSWERING') return; // the other players' pages do not change
    const others = this.room.people.filter((seat) => !seats.includes(seat));
    if (phase !== 'RESULT') return this.tell({ ...called, game_status: 'INIT' }, others);
    const { word } = call;
    this.tell({ ...called, _word_info: { word, error_url2: '', word_audio: audioOf(word) } }, others);
  }

  /** Handles a message from a device. Only players who are asked can answer, and only the current word. */
  private take(login: number, message: RefereeAppMessage | null) {
    const { call } = this;
    if (this.isTogether && !hasBound(login, this.group)) return;
    const { content, data } = message ?? {};
    const verb = String(content).replace(`${this.prefix}_`, '');
    if (!call?.takesAnswers || !call.asks(login) || call.verdicts.has(login)) return;
    if (data?.word !== call.word) return;
    const text = String(data.input_content ?? data.content ?? '');
    if (verb === 'input_content' && (text === '' || isAnswer(text))) call.typed.set(login, text);
    else if (verb === 'submit_answer' && isAnswer(text)) call.submit(login, text);
    else if (!this.isTogether && Object.values(clipsOf).some((clip) => clip === verb))
      this.tell({ content: content as RefereeCode }, call.about.seats);
  }

  protected async play(match: Match) {
    match.breakOff = () => this.end(match);
    this.beginSheets();
    await match.period(Infinity, async (whole) => {
      this.referee.hear(whole, (press, login) => {
        if (press === 'end_match') whole.end();
        if (press === 'accept' || press === 'reject') this.announce(press, login);
      });
      for (const [round, plan] of this.stage.plans.entries()) {
        this.round = round;
        await whole.period(Infinity, (period) => this.playRound(period, plan));
        this.call?.close();
        this.tell({ content: `${this.prefix}_current_round_done` });
        await this.referee.awaits(whole, 'next', 4);
      }
    });
    this.end(match);
  }

  private announce(press: 'accept' | 'reject', login: number) {
    if (!this.judge(login, press === 'accept')) return;
    const content = press === 'accept' ? 'PROMOTED_REFEREE' : 'UNPROMOTED_REFEREE';
    this.tell({ content, data: { user_id: login } });
  }

  private async playRound(period: Period<void>, plan: FinalPlan) {
    this.referee.hear(period, (press) => press === 'end_round' && period.end());
    for (let turn = 0; turn < plan.count; turn++) {
      if (this.isTogether) await this.ask(period, plan, this.room.people);
      else await this.callUp(period, plan);
    }
  }

  /** Calls up all players, one after the other. Players who are away get their turn at the end. */
  private async callUp(period: Period<void>, plan: FinalPlan) {
    const called = new Set<Seat>();
    for (;;) {
      const waiting = this.room.people.filter((seat) => !called.has(seat));
      const next = waiting.find((seat) => !isAway(seat)) ?? waiting[0];
      if (!next) return;
      called.add(next);
      await this.ask(period, plan, [next]);
    }
  }

  private draw({ alias }: FinalPlan): Question {
    const { fits } = kinds[alias];
    if (!this.words.some(fits)) this.words = this.room.options.source.pick(Infinity);
    const [word] = this.words.splice(this.words.findIndex(fits), 1);
    prepareClips(word!.spelling, 'reading', 'error');
    return kinds[alias].ask(word!);
  }

  private async ask(period: Period<void>, plan: FinalPlan, called: Seat[]) {
    const { round } = this;
    const question = this.draw(plan);
    for (const { userId } of called) this.sheets.get(userId)!.ask(round, question);
    let first: Question | undefined;
    for (let now = question; ;) {
      const call = new Call({ round, plan, question: now, first, seats: called }, this.sheets);
      this.call = call;
      const isOver = await period.period<boolean>(Infinity, (word) => this.playWord(word, call));
      this.call?.close();
      if (isOver !== false) break;
      first ??= now;
      now = this.draw(plan);
      for (const { userId } of called) this.sheets.get(userId)!.replace(round, now);
      this.tell({ content: 'RESET_REFEREE' });
    }
    await this.referee.awaits(period, 'next', 1);
  }

  /** Resolves to false if the referee wants another word. */
  private async playWord(word: Period<boolean>, call: Call) {
    const { isTogether, prefix, referee } = this;
    referee.hear(word, (press) => {
      if (press === 'reset_word') word.end(false);
      const clip = clipsOf[press];
      if (clip && call.takesAnswers) this.read(call, press, clip);
    });

    this.enter('USER_PREPARE', call, isTogether ? 'ryjfs_group_prepare' : 'wzbzbs_user_prepare');
    await referee.awaits(word, 'start', 3);
    for (call.readyIn = 3; call.readyIn > 0; call.readyIn--) {
      this.tell({ content: 'prepare_downtime', downtime: call.readyIn }, call.about.seats);
      await word.wait(1);
    }
    call.takesAnswers = true;
    this.enter('ANSWERING', call, `${prefix}_start_answer`);
    for (const seat of call.about.seats) if (!isAway(seat)) call.heard.add(seat.userId);
    this.tell({ content: `${prefix}_play_word` }, call.about.seats);
    await this.listen(word, call, isSeries(this.stage.contest) ? '' : '-reading');
    await this.count(word, call);
    if (call.left === 0) await word.wait(onItsWay);
    this.call?.close();

    this.enter('RESULT', call);
    await word.wait(2);
    await this.correct(word, call);
    return true;
  }

  private listen(during: Stretch, { word }: Call, kind: string) {
    return listen(during, () => wordSeconds(`${word}${kind}.mp3`));
  }

  /** Runs the clock until all players have answered or the time is up. */
  private count(during: Stretch, call: Call) {
    const { seconds } = call.about.plan;
    const isDone = (seat: Seat) =>
      seat.hasLeft || call.verdicts.has(seat.userId) || this.room.absenceOf(seat) >= patience;
    return during.period(seconds, (clock) => {
      Object.assign(call, { left: seconds, hasClock: true });
      clock.keep(() => (call.hasClock = false));
      this.referee.hear(clock, (press) => press === 'next' && clock.end());
      clock.everySecond((passed) => {
        call.left = seconds - passed;
        if (call.left === checkLinesAt) checkLines(call.about.seats.filter((seat) => !isDone(seat)));
        this.tell({ content: 'answer_downtime', downtime: call.left, total_second: seconds });
        if (call.about.seats.every(isDone)) clock.end();
      });
    });
  }

  /** Plays a clip for the players who are answering, because the referee has pressed its button. */
  private read(call: Call, press: Press, clip: ClipCode) {
    if (!this.isTogether) return this.tell({ content: `wzbzbs_${clip}` }, call.about.seats);
    const content = `${press.toUpperCase()}_REFEREE` as RefereeCode;
    this.tell(
      { content, playItem: JSON.stringify({ answer_status: 2 }), group_id: this.id },
      call.about.seats,
    );
  }

  /** Shows and reads out the right spelling, unless all answers were right. */
  private async correct(during: Stretch, call: Call) {
    const { word } = call;
    if (call.about.seats.every(({ userId }) => call.verdicts.get(userId)))
      return this.tell({ content: '播放正确音频提示end' });
    const word_audio = audioOf(word);
    this.tell({
      content: '播放错误音频提示start',
      _word_info: { word, error_url2: word_audio.error.url, word_audio },
    });
    await this.listen(during, call, '-error');
    this.tell({ content: '播放错误音频提示end' });
  }

  private end(match: Match) {
    this.call?.close();
    for (const sheet of this.sheets.values()) sheet.end();
    match.finish([]);
    void saved()
      .catch((problem) => console.error(`The results of final ${this.id} were not kept:`, problem))
      .then(() => this.tell({ content: '结束比赛' }));
  }

  recordFor(login: number) {
    return recordOf(this, login);
  }

  view() {
    return viewOf(this);
  }
}
