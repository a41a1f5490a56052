import type { GameInfo } from '../../contract/records/game.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import type { GameMode, GroupInfo, RoomFrame, RoomTag, RoomTags } from '../../contract/rooms.ts';
import { accountById } from '../accounts/accounts.ts';
import type { PasswordHash } from '../accounts/passwords.ts';
import type { WordSource } from '../games/sources.ts';
import { settings } from '../settings.ts';
import { saved } from '../store/index.ts';
import type { Word } from '../words/index.ts';
import { earnsByStaying } from './forfeits.ts';
import type { Game } from './games/game.ts';
import { Match } from './match.ts';
import { bestOf, weigh, weightOf, withoutPoints, type Outcome } from './outcome.ts';
import { Presence } from './presence.ts';
import { keepResult, keepRoom, noteWords } from './records.ts';
import { robotName } from './robots.ts';
import { isAway, isHere, isReady, isRobot, newSeat, seatInfo, type Listener, type Seat } from './seat.ts';

/** How many seconds pupils wait for others in an online room before robots join. */
const robotsComeAfter = 10;

/**
 * How many seconds a match waits for matched players. This is real time, because pages do not load faster where games
 * are played faster.
 */
const matchedComeWithin = 8;

export interface RoomOptions {
  game: GameInfo;
  rules: Game;
  mode: GameMode;
  peopleNum: number;
  source: WordSource;
  /** Missing in rooms that the server has made. */
  groupname?: string;
  password?: PasswordHash;
  /** The players of this room were matched. The room is in no list, and its match begins by itself. */
  isMatched?: true;
  /** Eliminated pupils play on for practice. */
  playsOn?: boolean;
  /**
   * Set for the final of an event. Its match is stored with the event, and not among the rooms. While a referee holds it,
   * it does not start by itself, and players keep their seats in it however long they are offline. `giveUp` is called for
   * a player who does not come back.
   */
  final?: { isHeld: () => boolean; giveUp: (userId: number) => void };
}

export const isLeaving = (verb: string) => ['解散房间', '退出房间', '离开房间'].includes(verb);

/**
 * One room: its seats, its host, and its phase. The rules of the game decide what happens in a match, and `Presence`
 * decides when time runs.
 */
export class Room {
  phase: 'waiting' | 'starting' | 'playing' | 'finished' | 'closed' = 'waiting';
  hostId = 0;
  outcome?: Outcome;
  finishedAt = 0;

  private seats: Seat[] = [];
  private seatCount = 0;
  private match?: Match;
  private hasBeenEntered = false;
  private lastFrames: RoomFrame[] = [];
  private callOffRobots?: () => void;
  /** The planned start of a match of matched players, on the room's clock. */
  private beginsAt = Infinity;
  private chosenWords?: Word[];
  /** The user ids of players whom the host has sent away. */
  private readonly sentAway = new Set<number>();
  private readonly presence = new Presence({
    people: () => this.people,
    isPlaying: () => this.phase === 'playing',
    leave: (seat) => {
      const { final } = this.options;
      if (final?.isHeld() && this.phase !== 'waiting') return this.presence.expect(seat);
      final?.giveUp(seat.userId);
      this.leave(seat);
    },
  });

  constructor(
    readonly id: number,
    readonly options: RoomOptions,
  ) {}

  /** The room's words in random order. They stay the same as long as the room exists. */
  get words() {
    return (this.chosenWords ??= this.options.source.pick());
  }

  /** True for a room that the server has made for all pupils. */
  get isSystems() {
    return this.options.groupname === undefined;
  }

  /** True when all players are offline. They may come back. */
  get isDeserted() {
    return this.hasBeenEntered && this.people.every(isAway);
  }

  get isFull() {
    return this.people.length >= this.options.peopleNum;
  }

  get mode() {
    return this.options.mode;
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

  get clock() {
    return this.presence.clock;
  }

  absenceOf(seat: Seat) {
    return this.presence.absenceOf(seat);
  }

  reaches(seat: Seat) {
    return this.presence.reaches(seat);
  }

  hasSentAway(userId: number) {
    return this.sentAway.has(userId);
  }

  admits(userId: number) {
    return this.seatOf(userId) !== undefined;
  }

  get info(): GroupInfo {
    const { game, rules, mode, source, peopleNum, groupname, isMatched } = this.options;
    return {
      id: this.id,
      game_id: game.id,
      user_id: this.hostId,
      people_num: peopleNum,
      groupname: groupname ?? `${mode}|${source.name}`,
      avatar: '',
      sign: '',
      zubieName: source.name,
      zubieEnName: source.enName,
      is_finished: this.phase === 'finished' ? 1 : 0,
      ...(isMatched && { is_matched: 1 }),
      ...(this.outcome && bestOf(this.outcome)),
      ...rules.details?.(this),
    };
  }

  /** Sends a frame to all players, or only to the given ones. */
  tell(tags: RoomTags, fields: Partial<RoomFrame> = {}, to = this.people) {
    const frame: RoomFrame = { content: this.options.mode + [tags].flat().join(''), ...fields };
    for (const { listeners } of to) for (const listen of listeners) listen(frame);
  }

  /** Sends a frame with the complete state for each receiver. */
  show(tags: RoomTags, more: Partial<RoomFrame> = {}, to = this.people) {
    for (const seat of to) this.tell(tags, { ...this.state(seat), ...more }, [seat]);
  }

  /** Gives a user a seat in a waiting room. The first user is the host. Robots make room for users. */
  sit({ id, username }: Pick<UserInfo, 'id' | 'username'>) {
    const spare = this.players.length + 1 - this.wantedPlayers;
    const leaving = this.players.filter(isRobot).slice(0, Math.max(0, spare));
    this.seats = this.players.filter((robot) => !leaving.includes(robot));
    const seat = this.addSeat(id, username);
    if (!this.options.final) this.hostId ||= id;
    seat.isReady = id === this.hostId || this.options.isMatched === true;
    if (this.isPractice) this.addRobots();
    this.presence.expect(seat);
    if (this.people.length === 1 || this.options.isMatched) this.suitWords();
    keepRoom(this);
    this.announce(seat);
    this.keepCompany();
  }

  /** Chooses words that suit the players, before their pages open. A final has the same words for all players. */
  private suitWords() {
    const { source, final } = this.options;
    if (final || !source.suitedTo) return;
    this.options.source = source.suitedTo(this.people.map(({ userId }) => accountById(userId)!.info.grade));
    this.chosenWords = undefined;
  }

  /** A command that a player sends over one of his connections. */
  command(userId: number, verb: string, payload: string, listen: Listener) {
    const seat = this.phase === 'closed' ? undefined : this.seatOf(userId);
    if (!seat) {
      if (verb === '进入房间') listen({ content: `${this.mode}解散房间` }); // the player has just lost his seat
    } else if (verb === '进入房间') this.enter(seat, listen);
    else if (isLeaving(verb)) this.leaveFrom(seat, listen);
    else if (this.phase === 'playing') this.match!.receive(seat, verb, payload);
    else if (this.phase !== 'waiting') return;
    else if (seat.userId !== this.hostId) this.setReady(seat, verb);
    else if (verb === '游戏开始') this.start(seat);
    else if (verb === '踢人') this.kick(Number(payload));
  }

  /** A connection is closed. Its player may come back. */
  hangUp(listen: Listener) {
    for (const seat of this.people) if (this.presence.lose(seat, listen)) this.showPresence(seat);
    this.presence.keepTime();
  }

  /** Ends the match with its last frames. A player who comes back later gets them, too. */
  finish(tags: RoomTag[], fields: Partial<RoomFrame> = {}, result?: Outcome) {
    if (result && !this.options.final) noteWords(result);
    if (this.phase === 'closed') return;
    const outcome =
      result && weigh(result, this.earnsPoints(result) ? weightOf(this.options.source.levels) : 0);
    this.phase = 'finished';
    this.finishedAt = Date.now();
    this.outcome = outcome && this.isPractice ? withoutPoints(outcome) : outcome;
    this.lastFrames = tags.map((tag) => ({ content: this.options.mode + tag, ...fields }));
    if (!this.options.final) keepResult(this, outcome?.ranking);
    void saved()
      .catch((problem) => console.error(`The result of room ${this.id} was not kept:`, problem))
      .then(() => {
        for (const tag of tags) this.tell(tag, fields);
      });
  }

  /**
   * Closes the room and sends all players away. A match that all players have left has no result, but its answers go
   * into the notebooks.
   */
  close() {
    this.phase = 'closed';
    keepRoom(this);
    this.clock.pause();
    if (!this.options.final) void this.match?.attempt(this.match.breakOff);
    this.match?.stop();
    for (const { awayTimer } of this.people) clearTimeout(awayTimer);
    this.tell('解散房间', { _total_user_info: this.players.map((seat) => seatInfo(seat)) });
  }

  /**
   * Whether the match earns points. A player who left after he had finished has points himself, so he has not left the
   * last one alone.
   */
  private earnsPoints({ ranking }: Outcome) {
    const [last, ...others] = this.players;
    if (!last || others.length > 0 || this.options.final) return true;
    const haveLeft = ranking.filter(({ user_id }) => user_id > 0 && user_id !== last.userId);
    if (haveLeft.length === 0 || haveLeft.some(({ score }) => score)) return true;
    return earnsByStaying(
      last.userId,
      haveLeft.map(({ user_id }) => user_id),
    );
  }

  private addSeat(userId: number, username: string) {
    const seat = newSeat(++this.seatCount, userId, username);
    this.seats.push(seat);
    return seat;
  }

  /** How many players a match needs. Robots fill the seats up to this number. */
  private get wantedPlayers() {
    const { forPupils, needsAll, fewest = 2 } = this.options.rules;
    if (forPupils) return 0;
    return this.isPractice || needsAll ? this.options.peopleNum : fewest;
  }

  private addRobots() {
    const robots: Seat[] = [];
    while (this.players.length < this.wantedPlayers)
      robots.push(this.addSeat(0, robotName(this.seats.map(({ username }) => username))));
    return robots;
  }

  /** Robots join pupils who have waited for others too long. */
  private keepCompany() {
    if (this.options.isMatched) return this.awaitMatched();
    this.callOffRobots?.();
    this.callOffRobots = this.clock.after(robotsComeAfter, () => {
      for (const robot of this.addRobots()) this.announce(robot);
    });
  }

  /**
   * Begins the match when all matched players are there, or after a while with robots in place of the missing ones. After
   * the longest wait, the players can only bring the start forward. One of them could otherwise delay it for ever.
   */
  private awaitMatched(): void {
    const longest = matchedComeWithin * settings.gameSpeed;
    const { seconds: now } = this.clock;
    const isHereUnready = (seat: Seat) => !isReady(seat) && !isAway(seat);
    // The clock has run since the first player came, so a player who sits down later does not make the others wait
    // longer.
    const left = this.people.some(isHereUnready) ? longest : Math.max(1, longest - now);
    const seconds = this.people.every(isReady) ? 1 : left;
    if (now >= longest && now + seconds >= this.beginsAt) return;
    this.callOffRobots?.();
    this.beginsAt = now + seconds;
    this.callOffRobots = this.clock.after(seconds, () => {
      this.beginsAt = Infinity;
      if (this.options.final?.isHeld() || !this.people.some(isReady)) this.awaitMatched();
      else this.beginMatched();
    });
  }

  /**
   * A player who has not come yet loses his seat. In a final, a player who was ready keeps his seat when his connection
   * breaks.
   */
  beginMatched() {
    const hasCome = ({ absences, isReady: wasReady }: Seat) => this.options.final && absences > 0 && wasReady;
    for (const seat of this.people.filter((one) => isAway(one) && !hasCome(one))) {
      clearTimeout(seat.awayTimer);
      seat.hasLeft = true;
    }
    this.addRobots();
    this.begin();
  }

  /** The current state of the room for one player, as a frame. */
  momentFor(userId: number): RoomFrame | undefined {
    const seat = this.seatOf(userId);
    if (this.phase === 'finished') return this.lastFrames.at(-1);
    return seat && { content: this.mode, ...this.state(seat) };
  }

  private state(seat: Seat): Partial<RoomFrame> {
    if (this.match) return { _gameStatus: 5, ...this.match.state(seat) };
    const status = this.phase === 'starting' ? { status: 3 } : {};
    return {
      _gameStatus: this.phase === 'starting' ? 3 : 1,
      _total_user_info: this.players.map((player) => seatInfo(player, status)),
      ...this.options.rules.lobby?.(this),
    };
  }

  private announce(seat: Seat, to = this.people) {
    this.show(`#进入房间#-${seat.userId}`, {}, to);
  }

  private enter(seat: Seat, listen: Listener) {
    this.presence.arrive(seat, listen);
    this.hasBeenEntered = true;
    for (const frame of this.lastFrames) listen(frame);
    if (this.phase !== 'finished') this.announce(seat, this.phase === 'waiting' ? this.people : [seat]);
    this.showPresence(seat);
    if (this.options.isMatched && this.phase === 'waiting') this.keepCompany();
  }

  /** Shows the others at once that a player is offline or back. */
  private showPresence(seat: Seat) {
    const others = this.people.filter((other) => other !== seat);
    if (this.phase !== 'finished') this.show('', {}, others);
  }

  /** A player who leaves on one page leaves on all. This frame closes the other pages. */
  private leaveFrom(seat: Seat, listen: Listener) {
    if (this.phase === 'finished') return;
    this.leave(seat);
    seat.listeners.delete(listen);
    this.tell('解散房间', {}, [seat]);
  }

  /** A guest can wait in only one room at a time. Otherwise he could fill all rooms. */
  giveUpSeat(guest: number) {
    const seat = this.seatOf(guest);
    const { isMatched, final } = this.options;
    if (!seat || this.phase !== 'waiting' || guest === this.hostId || isMatched || final) return;
    this.leave(seat);
    this.tell('解散房间', {}, [seat]);
  }

  private leave(seat: Seat) {
    if (this.phase === 'finished') return;
    clearTimeout(seat.awayTimer);
    seat.hasLeft = true;
    const isWaiting = this.phase === 'waiting';
    const isHost = seat.userId === this.hostId && !this.options.isMatched;
    if (this.people.length === 0 && this.match?.hasResult()) return this.match.breakOff();
    if (this.people.length === 0 || (isWaiting && isHost)) return this.close();
    keepRoom(this);
    this.show(isWaiting ? '退出房间' : '离开房间');
    if (isWaiting) this.keepCompany();
    this.match?.receive(seat, '离开房间', '');
  }

  private setReady(seat: Seat, verb: string) {
    if (verb !== '准备就绪' && verb !== '取消准备') return;
    seat.isReady = verb === '准备就绪';
    this.show(`#${verb}#`);
    if (this.options.isMatched) this.keepCompany();
  }

  /**
   * The first frame tells all players who has to go, and still has his seat in the list. After that his seat is gone.
   */
  private kick(userId: number) {
    const seat = this.seatOf(userId);
    if (!seat || userId === this.hostId) return;
    this.sentAway.add(userId);
    this.show('要踢的人', { _target_user_id: userId });
    this.leave(seat);
  }

  private start(host: Seat) {
    const isComplete = this.isPractice || this.players.length >= this.wantedPlayers;
    if (!isComplete || !this.players.every(isReady)) return this.announce(host, [host]);
    this.begin();
  }

  private begin() {
    this.callOffRobots?.();
    this.phase = 'starting';
    this.options.rules.prepare?.(this);
    keepRoom(this);
    void this.play();
  }

  private async play() {
    for (const passed of [1, 2, 3]) {
      this.show('#3秒倒计时#', { _downtime3: passed });
      await this.clock.wait(1);
    }
    this.phase = 'playing';
    const match = (this.match = new Match(this));
    await match.attempt(() => this.options.rules.play(match));
  }
}
