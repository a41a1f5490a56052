import { finalMode } from '../../contract/finals.ts';
import type { FinalGroup } from '../../contract/records/final.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import type { FinalStage } from '../competition/contests.ts';
import { entryIn, keepEntry } from '../competition/entries.ts';
import { sourceOfGroup } from '../competition/gradeGroups.ts';
import { games } from '../games/catalog.ts';
import type { Line } from '../http/sockets.ts';
import type { Game } from '../rooms/games/game.ts';
import type { Match } from '../rooms/match.ts';
import { Room } from '../rooms/room.ts';
import { isAway, type Seat } from '../rooms/seat.ts';
import { newId } from '../store/index.ts';
import type { Referee } from './referee.ts';
import { Sheet } from './sheet.ts';

/** What the referee sees of a match at this moment. */
export interface FinalView {
  /** What goes on, in one line. */
  moment: string;
  word?: string;
  /** Seconds left, and those that there were. */
  seconds?: number;
  total?: number;
  /** Somebody answers: the referee can have something read to him. */
  isAnswering?: boolean;
  /** By the logins of the players' devices. */
  answers: Map<number, { typed: string; state?: 'called' | 'right' | 'wrong'; isCalled?: boolean }>;
}

const numerals = ['一', '二', '三', '四', '五', '六', '七', '八', '九', '十'];
/** Rounds are counted from 0. */
export const nameOfRound = (round: number) => `第${numerals[round]}轮`;

/** By what the referee's page knows players: robots have no login, and numbers below 0. */
export const loginOf = ({ id, userId }: Pick<Seat, 'id' | 'userId'>) => userId || -id;

/** So many seconds before the time is up, the match finds out whose line has died unnoticed. */
export const checkLinesAt = 3;

/**
 * Ends dead lines. The clock then stands still for a moment, as after any broken line, and the player's page can send
 * again what was lost.
 */
export function checkLines(seats: Seat[]) {
  for (const { listeners } of seats) for (const { answers } of listeners) void answers?.();
}

const game = games.find(({ alias }) => alias === 'pcjj')!;

/**
 * One match of a final: the pupils of a grade group who play it together. A device answers for whoever is logged in on
 * it, in a series for the player who has checked in there, so seats bear the login, and sheets the player.
 */
export abstract class Final {
  readonly id = newId('finals', 500_001);
  readonly room: Room;
  /** By the login of the device. */
  readonly sheets = new Map<number, Sheet>();

  constructor(
    readonly stage: FinalStage,
    readonly group: number,
    readonly referee: Referee,
    /** How many have room in it. */
    readonly size: number,
    rules: Pick<Game, 'forPupils' | 'fewest'>,
  ) {
    this.room = new Room(this.id, {
      game,
      // What a rule says may change until the match begins, so they are not copied.
      rules: Object.assign(rules, { remark: '', steps: [], play: (match: Match) => this.play(match) }),
      mode: finalMode,
      peopleNum: size,
      source: sourceOfGroup(group),
      isMatched: true,
      final: { isHeld: () => referee.isThere },
    });
  }

  /** Plays the match, from after the start countdown to its last frame. */
  protected abstract play(match: Match): Promise<void>;

  /** The line of a player's device. */
  abstract connect(line: Line, login: number): void;

  abstract view(): FinalView;

  get takesPlayers() {
    return this.room.phase === 'waiting' && this.room.people.length < this.size;
  }

  get isOver() {
    return this.room.phase === 'finished' || this.room.phase === 'closed';
  }

  seats(player: number) {
    return this.room.people.some(({ userId }) => this.sheets.get(userId)?.player.id === player);
  }

  sit(login: number, player: UserInfo) {
    this.sheets.set(login, new Sheet(this.stage, player));
    this.room.sit({ id: login, username: player.username });
  }

  /** Whoever has not come takes part in another match. */
  protected beginSheets() {
    for (const [login, sheet] of this.sheets) {
      if (this.room.admits(login)) sheet.begin();
      else this.sheets.delete(login);
    }
  }

  get info(): FinalGroup {
    return { ...this.room.info, user_id: 0, game_mode: finalMode };
  }

  /** The referee has withdrawn him from the stage. */
  dismiss(login: number) {
    this.room.command(login, '离开房间', '', () => undefined);
  }

  /** The stage is over: so is the match, with what was answered, and whoever waits for it goes home. */
  stop() {
    if (this.room.phase === 'playing') this.referee.press('end_match');
    else for (const { userId } of this.room.people) this.dismiss(userId);
  }

  /** The referee says who goes on: the results tell it. */
  judge(login: number, isPromoted: boolean) {
    const player = this.sheets.get(login)?.player.id;
    const entry = player === undefined ? undefined : entryIn(this.stage, player);
    if (entry) keepEntry(player!, { ...entry, isPromoted });
    return entry !== undefined;
  }

  /** The place of a player in a match that is over, where the match itself decides it. */
  protected placeOf(_seat: Seat): number | undefined {
    return undefined;
  }

  /** Everybody who has a seat, as the referee's page lists them: first those who have been called up. */
  get players() {
    const { answers } = this.view();
    const isCalled = (seat: Seat) => answers.get(loginOf(seat))?.isCalled === true;
    const seats = this.room.players.toSorted((one, two) => Number(isCalled(two)) - Number(isCalled(one)));
    return seats.map((seat) => {
      const sheet = this.sheets.get(seat.userId);
      return {
        login: loginOf(seat),
        name: seat.username,
        number: sheet?.number,
        isHere: !isAway(seat),
        points: sheet?.points,
        place: this.placeOf(seat),
        isPromoted: sheet?.entry?.isPromoted,
        ...answers.get(loginOf(seat)),
      };
    });
  }
}
