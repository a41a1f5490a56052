import {
  groupGameIds,
  type ClipCode,
  type FinalPhase,
  type RefereeAppMessage,
  type RefereeCode,
  type RefereeStatusMessage,
} from '../../contract/finals.ts';
import type { CalledPlayer, GroupMatchRecord } from '../../contract/records/final.ts';
import type { FinalPlan, FinalStage } from '../competition/contests.ts';
import { kinds, type Question } from '../competition/kinds/index.ts';
import { isSeries } from '../competition/series.ts';
import type { Line } from '../http/sockets.ts';
import { isAnswer } from '../rooms/answers.ts';
import type { Match } from '../rooms/match.ts';
import type { Period, Stretch } from '../rooms/period.ts';
import { listen, prepareClips } from '../rooms/scenes.ts';
import { isAway, type Seat } from '../rooms/seat.ts';
import { saved } from '../store/index.ts';
import { wordSeconds } from '../voice/index.ts';
import type { Word } from '../words/index.ts';
import { audioOf } from './clips.ts';
import { hasBound } from './devices.ts';
import { Final, nameOfRound, type FinalView } from './final.ts';
import type { Press, Referee } from './referee.ts';

/** The others wait so many seconds for somebody whose line is broken. */
const patience = 20;

/** A whole grade group has room. */
const seats = 60;

/** One word, and what those make of it who are asked for it. */
interface Call {
  round: number;
  plan: FinalPlan;
  question: Question;
  /** The word that the referee has put aside for it. */
  first?: Question;
  seats: Seat[];
  typed: Map<number, string>;
  /** Who has submitted, and whether he is right. */
  verdicts: Map<number, boolean>;
  /** Who has heard the word: whoever comes back without having heard it hears it then. */
  heard: Set<number>;
  takesAnswers: boolean;
  /** Seconds of preparation, or those that are left to answer, once the word was heard. */
  readyIn: number;
  left?: number;
  hasClock?: boolean;
}

/** The referee's buttons for what is heard, and what they have devices play. */
const clipsOf: Partial<Record<Press, ClipCode>> = {
  word: 'play_word_click',
  definition: 'play_definition',
  sentence: 'play_sentence',
  part_of_speech: 'play_part_of_speech',
};

/**
 * A final in which words are spelt on the devices of a group: all answer the same word at once, or one player after the
 * other is called up for a word of his own.
 */
export class GroupMatch extends Final {
  private readonly lines = new Map<number, Set<Line>>();
  private phase: FinalPhase = 'INIT';
  private round = 0;
  private call?: Call;
  private words: Word[] = [];

  constructor(stage: FinalStage, group: number, referee: Referee) {
    super(stage, group, referee, seats, { forPupils: true });
  }

  override get info() {
    return { ...super.info, game_id: groupGameIds[this.stage.plans[0]!.alias] };
  }

  private get isTogether() {
    return this.stage.match_type === 'ryjfs';
  }

  private get prefix() {
    return this.isTogether ? 'ryjfs' : 'wzbzbs';
  }

  private get roundName() {
    return nameOfRound(this.round);
  }

  connect(line: Line, login: number) {
    const lines = this.lines.get(login) ?? new Set();
    this.lines.set(login, lines.add(line));
    const isThere = () => undefined; // the room only has to know who is there
    line.onEnd(() => {
      lines.delete(line);
      if (lines.size === 0) this.call?.heard.delete(login); // back again, he hears the word once more
      this.room.hangUp(isThere);
    });
    line.hear((message) => this.take(login, message as RefereeAppMessage | null), { echoesBeats: true });
    this.room.command(login, '进入房间', '', isThere);
  }

  private tell(frame: RefereeStatusMessage, to = this.room.people) {
    for (const { userId } of to) for (const line of this.lines.get(userId) ?? []) line.send(frame);
  }

  private enter(phase: FinalPhase, call: Call, content?: RefereeCode) {
    this.phase = phase;
    const { alias } = call.plan;
    const called = { game_status: phase, game_alias: alias, ...(content && { content }) };
    this.tell(called, call.seats);
    if (phase === 'ANSWERING') return; // whoever is not asked has nothing new to see
    const others = this.room.people.filter((seat) => !call.seats.includes(seat));
    if (phase !== 'RESULT') return this.tell({ ...called, game_status: 'INIT' }, others);
    const { word } = call.question;
    this.tell({ ...called, _word_info: { word, error_url2: '', word_audio: audioOf(word) } }, others);
  }

  /** What a device says. Only whoever is asked is heard, and what he says about another word comes too late. */
  private take(login: number, message: RefereeAppMessage | null) {
    const { call } = this;
    if (this.isTogether && !hasBound(login, this.group)) return;
    const { content, data } = message ?? {};
    const verb = String(content).replace(`${this.prefix}_`, '');
    if (!call?.takesAnswers || call.verdicts.has(login) || !call.seats.some(({ userId }) => userId === login))
      return;
    if (data?.word !== call.question.word) return;
    const text = String(data.input_content ?? data.content ?? '');
    if (verb === 'input_content' && (text === '' || isAnswer(text))) call.typed.set(login, text);
    else if (verb === 'submit_answer' && isAnswer(text)) this.submit(call, login, text);
    else if (!this.isTogether && Object.values(clipsOf).some((clip) => clip === verb))
      this.tell({ content: content as RefereeCode }, call.seats);
  }

  private submit({ round, typed, verdicts, plan, left = plan.seconds }: Call, login: number, text: string) {
    typed.set(login, text);
    verdicts.set(login, this.sheets.get(login)!.answer(round, text, left, true));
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
        this.close();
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

  /** Everybody has his turn; whoever is away when it comes has it at the end. */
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
    if (this.words.length === 0) this.words = this.room.options.source.pick(Infinity);
    const place = this.words.findIndex(kinds[alias].fits);
    const [word] = this.words.splice(place, 1);
    prepareClips(word!.spelling, 'reading', 'error');
    return kinds[alias].ask(word!);
  }

  private async ask(period: Period<void>, plan: FinalPlan, called: Seat[]) {
    const { round } = this;
    const question = this.draw(plan);
    for (const { userId } of called) this.sheets.get(userId)!.ask(round, question);
    let first: Question | undefined;
    for (let now = question; ;) {
      const call = this.open({ round, plan, question: now, first, seats: called });
      const isOver = await period.period<boolean>(Infinity, (word) => this.playWord(word, call));
      this.close();
      if (isOver !== false) break;
      first ??= now;
      now = this.draw(plan);
      for (const { userId } of called) this.sheets.get(userId)!.replace(round, now);
      this.tell({ content: 'RESET_REFEREE' });
    }
    await this.referee.awaits(period, 'next', 1);
  }

  private open(about: Pick<Call, 'round' | 'plan' | 'question' | 'first' | 'seats'>) {
    return (this.call = {
      ...about,
      typed: new Map(),
      verdicts: new Map(),
      heard: new Set(),
      takesAnswers: false,
      readyIn: 0,
    });
  }

  /** What was typed and not submitted stays in the results. */
  private close() {
    const { call } = this;
    if (!call?.takesAnswers) return;
    call.takesAnswers = false;
    for (const [login, text] of call.typed)
      if (!call.verdicts.has(login)) this.sheets.get(login)!.answer(call.round, text, 0, false);
  }

  /** Completes with false when the referee wants another word. */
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
      this.tell({ content: 'prepare_downtime', downtime: call.readyIn }, call.seats);
      await word.wait(1);
    }
    call.takesAnswers = true;
    this.enter('ANSWERING', call, `${prefix}_start_answer`);
    for (const seat of call.seats) if (!isAway(seat)) call.heard.add(seat.userId);
    this.tell({ content: `${prefix}_play_word` }, call.seats);
    await this.listen(word, call, isSeries(this.stage.contest) ? '' : '-reading');
    await this.count(word, call);
    this.close();

    this.enter('RESULT', call);
    await word.wait(2);
    await this.correct(word, call);
    return true;
  }

  private listen(during: Stretch, { question }: Call, kind: string) {
    return listen(during, () => wordSeconds(`${question.word}${kind}.mp3`));
  }

  /** Until all have answered, or the time is up. */
  private count(during: Stretch, call: Call) {
    const { seconds } = call.plan;
    const isDone = (seat: Seat) =>
      seat.hasLeft || call.verdicts.has(seat.userId) || this.room.absenceOf(seat) >= patience;
    return during.period(seconds, (clock) => {
      Object.assign(call, { left: seconds, hasClock: true });
      clock.keep(() => (call.hasClock = false));
      this.referee.hear(clock, (press) => press === 'next' && clock.end());
      clock.everySecond((passed) => {
        call.left = seconds - passed;
        this.tell({ content: 'answer_downtime', downtime: call.left, total_second: seconds });
        if (call.seats.every(isDone)) clock.end();
      });
    });
  }

  /** The referee has something read to whoever answers. */
  private read(call: Call, press: Press, clip: ClipCode) {
    if (!this.isTogether) return this.tell({ content: `wzbzbs_${clip}` }, call.seats);
    const content = `${press.toUpperCase()}_REFEREE` as RefereeCode;
    this.tell({ content, playItem: JSON.stringify({ answer_status: 2 }), group_id: this.id }, call.seats);
  }

  /** Everybody learns how the word is spelt, unless all knew it. */
  private async correct(during: Stretch, call: Call) {
    const { word } = call.question;
    if (call.seats.every(({ userId }) => call.verdicts.get(userId)))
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
    this.close();
    for (const sheet of this.sheets.values()) sheet.end();
    match.finish([]);
    void saved()
      .catch((problem) => console.error(`The results of final ${this.id} were not kept:`, problem))
      .then(() => this.tell({ content: '结束比赛' }));
  }

  /** All that the device of one player shows, and the frame that brings it up to this moment. */
  recordFor(login: number) {
    const { call, stage, room } = this;
    const plan = stage.plans[this.round]!;
    const alias = plan.alias;
    const isCalled = call?.seats.some(({ userId }) => userId === login) ?? false;
    const game_status = isCalled || this.phase === 'RESULT' ? this.phase : 'INIT';
    const speller = isCalled || this.isTogether ? login : call?.seats[0]?.userId;
    const { zubieName = '', zubieEnName = '' } = room.info;
    const record: GroupMatchRecord = {
      group_name: zubieName,
      match_name: stage.name,
      round_tag_name: this.roundName,
      event_id: stage.contest.id,
      is_resurrection_event: 0,
      zubieName,
      zubieEnName,
      test_time_length: plan.seconds,
      game_status,
      pcjj_inputting_content: (isCalled && call!.typed.get(login)) || '',
      is_submit: isCalled && call!.verdicts.has(login) ? 1 : 0,
      game_info: { id: groupGameIds[alias], game_alias: alias },
      answer_user_data:
        speller === undefined ? undefined : this.calledPlayer(speller, isCalled ? call : undefined),
    };
    return {
      record,
      ws_info: this.isOver ? { content: '结束比赛' as const } : this.momentFor(login, isCalled, game_status),
    };
  }

  private calledPlayer(login: number, call?: Call): CalledPlayer {
    const { player, number } = this.sheets.get(login)!;
    const { question, first } = call ?? {};
    const told = { user_id: login, username: player.username, race_no: number, skin: player.skin };
    if (!question) return { ...told, word: '', word_audio: {} };
    const { word, word_split } = question;
    const original = (first ?? question).word;
    return {
      ...told,
      word: this.isTogether ? original : word,
      word_audio: audioOf(this.isTogether ? original : word),
      ...(this.isTogether && first && { reset_word: word, reset_word_audio: audioOf(word) }),
      word_split,
    };
  }

  private momentFor(login: number, isCalled: boolean, game_status: FinalPhase): RefereeStatusMessage {
    const { call } = this;
    if (!isCalled || !call) return { game_status };
    if (game_status === 'USER_PREPARE')
      return { game_status, ...(call.readyIn && { content: 'prepare_downtime', downtime: call.readyIn }) };
    if (game_status !== 'ANSWERING' || !call.takesAnswers) return { game_status };
    const content: string[] = call.heard.has(login) ? [] : [`${this.prefix}_play_word_click`];
    call.heard.add(login);
    if (call.left === undefined) return { game_status, content: content.join() };
    content.push('answer_downtime');
    return { game_status, content: content.join(), downtime: call.left, total_second: call.plan.seconds };
  }

  view(): FinalView {
    const { call, phase } = this;
    const moments: Record<FinalPhase, string> = {
      INIT: '等待开始',
      USER_PREPARE: '准备',
      ANSWERING: '答题中',
      RESULT: '公布结果',
    };
    const states = call?.seats.map(({ userId }) => {
      const verdict = call.verdicts.get(userId);
      const state = verdict === undefined ? 'called' : verdict ? 'right' : 'wrong';
      return [userId, { typed: call.typed.get(userId) ?? '', state }] as const;
    });
    return {
      moment: `${this.roundName} ${moments[phase]}`,
      word: call?.question.word,
      seconds: call?.hasClock ? call.left : undefined,
      total: call?.plan.seconds,
      isAnswering: call?.takesAnswers ?? false,
      answers: new Map(states),
    };
  }
}
