import type { GameInfo } from '../../contract/records/game.ts';
import type { RoomRequest } from '../../contract/records/room.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import type { GameMode, GroupInfo, RoomFrame } from '../../contract/rooms.ts';
import type { PasswordHash } from '../accounts/passwords.ts';
import type { WordSource } from '../games/sources.ts';
import type { Word } from '../words/index.ts';
import { Clock } from './clock.ts';
import type { Game } from './games/game.ts';
import { Match, type Outcome } from './match.ts';
import { robotName } from './robots.ts';
import { isHere, isRobot, newSeat, seatInfo, type Listener, type Seat } from './seat.ts';

/** How long a player may be away before he has left: time enough to send an invitation from another app. */
const patience = 3 * 60_000;

/** How many seconds a pupil sits alone in an online room before a robot comes to play. */
const robotComesAfter = 10;

export interface RoomOptions {
  game: GameInfo;
  rules: Game;
  mode: GameMode;
  peopleNum: number;
  source: WordSource;
  request?: RoomRequest;
  password?: PasswordHash;
}

/**
 * One room: who sits there, who is the host, and how far it is. What happens in a match is up to the rules of the
 * game. Time stands still while no player is connected, so that a broken line costs nobody his turn.
 */
export class Room {
  readonly clock = new Clock();
  readonly words: Word[];
  phase: 'waiting' | 'starting' | 'playing' | 'finished' | 'closed' = 'waiting';
  hostId = 0;
  outcome?: Outcome;
  finishedAt = 0;

  private seats: Seat[] = [];
  private seatCount = 0;
  private match?: Match;
  private lastFrame?: RoomFrame;
  private callOffRobot?: () => void;

  constructor(
    readonly id: number,
    readonly options: RoomOptions,
  ) {
    this.words = options.source.pick();
  }

  get isPractice() {
    return this.options.mode.endsWith('训练模式');
  }

  get players() {
    return this.seats.filter(isHere);
  }

  get people() {
    return this.players.filter((seat) => !isRobot(seat));
  }

  seatOf(userId: number) {
    return this.people.find((seat) => seat.userId === userId);
  }

  get info(): GroupInfo {
    const { game, mode, source, peopleNum, request } = this.options;
    return {
      id: this.id,
      game_id: game.id,
      user_id: this.hostId,
      people_num: peopleNum,
      groupname: request?.groupname ?? `${mode}|${source.name}`,
      avatar: '',
      sign: '',
      zubieName: source.name,
      zubieEnName: source.enName,
      is_finished: this.phase === 'finished' ? 1 : 0,
    };
  }

  /** Sends one frame to everybody, or to those named. */
  tell(tag: string, fields: Partial<RoomFrame> = {}, to = this.people) {
    const frame: RoomFrame = { content: this.options.mode + tag, ...fields };
    for (const { listeners } of to) for (const listen of listeners) listen(frame);
  }

  /** The same, with all that each receiver has to know at this moment. */
  show(tag: string, more: Partial<RoomFrame> = {}, to = this.people) {
    for (const seat of to) this.tell(tag, { ...this.state(seat), ...more }, [seat]);
  }

  /** Gives somebody a seat in a waiting room. The first one is the host; robots make way for people. */
  sit({ id, username }: Pick<UserInfo, 'id' | 'username'>) {
    if (!this.isPractice) this.seats = this.people;
    const seat = this.addSeat(id, username);
    this.hostId ||= id;
    seat.isReady = id === this.hostId;
    if (this.isPractice) while (this.seats.length < this.options.peopleNum) this.addRobot();
    this.giveTime(seat);
    this.announce(seat);
    this.keepCompany();
  }

  /** What a player sends over one of his connections. */
  command(userId: number, verb: string, payload: string, listen: Listener) {
    const seat = this.phase === 'closed' ? undefined : this.seatOf(userId);
    if (!seat) return;
    if (verb === '进入房间') this.enter(seat, listen);
    else if (['解散房间', '退出房间', '离开房间'].includes(verb)) this.leave(seat);
    else if (this.phase === 'playing') this.match!.hear(seat, verb, payload);
    else if (this.phase !== 'waiting') return;
    else if (seat.userId !== this.hostId) this.setReady(seat, verb);
    else if (verb === '游戏开始') this.start(seat);
    else if (verb === '踢人') this.kick(Number(payload));
  }

  /** A connection is gone; its player may come back. */
  hangUp(listen: Listener) {
    for (const seat of this.people) {
      if (seat.listeners.delete(listen) && seat.listeners.size === 0) this.giveTime(seat);
    }
    if (this.people.every(({ listeners }) => listeners.size === 0)) this.clock.pause();
  }

  /** Ends the match with its last frame, which whoever comes back later sees too. */
  finish(tag: string, fields: Partial<RoomFrame> = {}, outcome?: Outcome) {
    this.phase = 'finished';
    this.finishedAt = Date.now();
    this.outcome = outcome;
    this.lastFrame = { content: this.options.mode + tag, ...fields };
    this.tell(tag, fields);
  }

  private addSeat(userId: number, username: string) {
    const seat = newSeat(++this.seatCount, userId, username);
    this.seats.push(seat);
    return seat;
  }

  private addRobot() {
    return this.addSeat(0, robotName(this.seats.map(({ username }) => username)));
  }

  /** A robot comes to play with a pupil who waits alone for too long. */
  private keepCompany() {
    this.callOffRobot?.();
    if (this.isPractice || this.players.length > 1) return;
    this.callOffRobot = this.clock.after(robotComesAfter, () => this.announce(this.addRobot()));
  }

  /** Whoever does not come back in time has left. */
  private giveTime(seat: Seat) {
    seat.awayTimer = setTimeout(() => this.leave(seat), patience).unref();
  }

  private state(seat: Seat): Partial<RoomFrame> {
    if (this.match) return { _gameStatus: 5, ...this.match.state(seat) };
    const status = this.phase === 'starting' ? { status: 3 } : {};
    return {
      _gameStatus: this.phase === 'starting' ? 3 : 1,
      _total_user_info: this.players.map((player) => seatInfo(player, status)),
    };
  }

  private announce(seat: Seat, to = this.people) {
    this.show(`#进入房间#-${seat.userId}`, {}, to);
  }

  private enter(seat: Seat, listen: Listener) {
    clearTimeout(seat.awayTimer);
    seat.listeners.add(listen);
    this.clock.run();
    if (this.lastFrame) listen(this.lastFrame);
    else this.announce(seat, this.phase === 'waiting' ? this.people : [seat]);
  }

  private leave(seat: Seat) {
    if (this.phase === 'finished') return;
    clearTimeout(seat.awayTimer);
    seat.hasLeft = true;
    const isWaiting = this.phase === 'waiting';
    if (this.people.length === 0 || (isWaiting && seat.userId === this.hostId)) return this.close();
    this.show(isWaiting ? '退出房间' : '离开房间');
    if (isWaiting) this.keepCompany();
    this.match?.hear(seat, '离开房间', '');
  }

  private close() {
    this.phase = 'closed';
    this.clock.pause();
    for (const { awayTimer } of this.people) clearTimeout(awayTimer);
    this.tell('解散房间', { _total_user_info: this.players.map((seat) => seatInfo(seat)) });
  }

  private setReady(seat: Seat, verb: string) {
    if (verb !== '准备就绪' && verb !== '取消准备') return;
    seat.isReady = verb === '准备就绪';
    this.show(`#${verb}#`);
  }

  /** Everybody sees who has to go, he himself with his seat still in the list; then the others close ranks. */
  private kick(userId: number) {
    const seat = this.seatOf(userId);
    if (!seat || userId === this.hostId) return;
    this.show('要踢的人', { _target_user_id: userId });
    this.leave(seat);
  }

  private start(host: Seat) {
    const mayStart =
      this.isPractice || (this.players.length > 1 && this.players.every(({ isReady }) => isReady));
    if (!mayStart) return this.announce(host, [host]);
    this.callOffRobot?.();
    this.phase = 'starting';
    void this.play();
  }

  private async play() {
    for (const passed of [1, 2, 3]) {
      this.show('#3秒倒计时#', { _downtime3: passed });
      await this.clock.wait(1);
    }
    this.phase = 'playing';
    this.match = new Match(this);
    try {
      await this.options.rules.play(this.match);
    } catch (problem) {
      console.error(`The match in room ${this.id} broke off:`, problem);
      this.finish('#比赛结束#');
    }
  }
}
