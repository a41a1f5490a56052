import { finalMode } from '../../contract/finals.ts';
import type { FinalGroup } from '../../contract/records/final.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import { accountById } from '../accounts/accounts.ts';
import type { FinalStage } from '../competition/contests.ts';
import { entryIn, isWithdrawn, keepEntry } from '../competition/entries.ts';
import { sourceOfGroup } from '../competition/gradeGroups.ts';
import { stateOf } from '../competition/matches.ts';
import { standingsOf } from '../competition/rankings.ts';
import { games } from '../games/catalog.ts';
import type { Line } from '../http/sockets.ts';
import type { Game } from '../rooms/games/game.ts';
import type { Match } from '../rooms/match.ts';
import { Room } from '../rooms/room.ts';
import { isAway, type Seat } from '../rooms/seat.ts';
import { newId } from '../store/index.ts';
import type { Referee } from './referee.ts';
import { Sheet } from './sheet.ts';
import { isSupervised } from './title.ts';

/** The current state of a match on the referee's page. */
export interface FinalView {
  /** A short description of the current step. */
  moment: string;
  word?: string;
  /** The remaining seconds, and the full time. */
  seconds?: number;
  total?: number;
  /** A player is answering, so the referee can have clips played. */
  isAnswering?: boolean;
  /** The answers by the logins of the players' devices. */
  answers: Map<number, { typed: string; state?: 'called' | 'right' | 'wrong'; isCalled?: boolean }>;
}

const numerals = ['一', '二', '三', '四', '五', '六', '七', '八', '九', '十'];
/** The first round has the number 0. */
export const nameOfRound = (round: number) => `第${numerals[round]}轮`;

/** The id of a player on the referee's page. Robots have no login and get negative numbers. */
export const loginOf = ({ id, userId }: Pick<Seat, 'id' | 'userId'>) => userId || -id;

/** The remaining seconds at which the match looks for broken connections. */
export const checkLinesAt = 3;

/**
 * Closes broken connections. The clock then stops for a moment, as after any lost connection, so that the player's page
 * can send lost answers again.
 */
export function checkLines(seats: Seat[]) {
  for (const { listeners } of seats) for (const { answers } of listeners) void answers?.();
}

const game = games.find(({ alias }) => alias === 'pcjj')!;

/**
 * One match of a final, for pupils of one grade group. In a series, a device can answer for a player who has checked in
 * with another pupil's login. So seats belong to logins, and sheets to players.
 */
export abstract class Final {
  readonly id = newId('finals', 500_001);
  readonly room: Room;
  /** The sheets by the logins of the devices. */
  readonly sheets = new Map<number, Sheet>();
  /**
   * The id of the match that the players had begun before, or else the own id. A restart can interrupt a match, and so
   * can a referee who withdraws a player by mistake.
   */
  origin = this.id;
  /** An organiser or a referee led that match when it began. Those who come or leave later change no title. */
  wasSupervised = false;

  constructor(
    readonly stage: FinalStage,
    readonly group: number,
    readonly referee: Referee,
    /** The number of seats. */
    readonly size: number,
    rules: Pick<Game, 'forPupils' | 'fewest'>,
  ) {
    // The number of robots is decided at the same moment.
    const prepare = () => void (this.wasSupervised = isSupervised(stage, referee));
    this.room = new Room(this.id, {
      game,
      // Some rules are getters whose values change until the start, so the object is not copied.
      rules: Object.assign(rules, {
        remark: '',
        steps: [],
        prepare,
        play: (match: Match) => this.play(match),
      }),
      mode: finalMode,
      peopleNum: size,
      source: sourceOfGroup(group),
      isMatched: true,
      final: {
        isHeld: () => referee.isThere,
        // The player could otherwise get another match with new words after a mistake.
        giveUp: (login) => this.sheets.get(login)?.end(),
      },
    });
  }

  /** Plays the match, from the end of the start countdown to its last frame. */
  protected abstract play(match: Match): Promise<void>;

  /** Connects a player's device. */
  abstract connect(line: Line, login: number): void;

  abstract view(): FinalView;

  /** Whether a device can connect. Before the stage is open, its player could begin and win alone. */
  admits(login: number) {
    const isOpen = this.room.phase !== 'waiting' || stateOf(this.stage).status !== 0;
    return isOpen && this.room.admits(login) && !this.hasWithdrawn(login);
  }

  get takesPlayers() {
    return this.room.phase === 'waiting' && this.room.people.length < this.size;
  }

  get isOver() {
    return this.room.phase === 'finished' || this.room.phase === 'closed';
  }

  /** The login of the device that has a player's seat. */
  holderOf(player: number) {
    return this.room.people.find(({ userId }) => this.sheets.get(userId)?.player.id === player)?.userId;
  }

  sit(login: number, player: UserInfo) {
    this.sheets.set(login, new Sheet(this.stage, this.group, player));
    this.room.sit({ id: login, username: player.username });
  }

  /** Starts the sheets of the players in the room. The others will get another match. */
  protected beginSheets() {
    for (const login of this.sheets.keys()) if (!this.room.admits(login)) this.sheets.delete(login);
    const sheets = [...this.sheets.values()];
    const entries = sheets.flatMap(({ entry }) => entry ?? []);
    this.origin = Math.min(this.id, ...entries.flatMap(({ final }) => final ?? []));
    const interrupted = entries.find(({ final }) => final === this.origin);
    this.wasSupervised = interrupted?.wasSupervised ?? this.wasSupervised;
    for (const sheet of sheets) sheet.begin(this.origin, this.wasSupervised);
  }

  /** Whether the referee has withdrawn the player of a device, during the match or later. */
  hasWithdrawn(login: number) {
    const sheet = this.sheets.get(login);
    return sheet !== undefined && isWithdrawn(this.stage, sheet.player.id);
  }

  get info(): FinalGroup {
    return { ...this.room.info, user_id: 0, game_mode: finalMode };
  }

  /** Removes a player whom the referee has withdrawn from the stage. */
  dismiss(login: number) {
    this.room.command(login, '离开房间', '', () => undefined);
  }

  /** Ends the match with its stage, and keeps its answers. Players who were waiting for the start are removed. */
  stop() {
    if (this.room.phase === 'playing') this.referee.press('end_match');
    else for (const { userId } of this.room.people) this.dismiss(userId);
  }

  /** Stores the referee's decision about a player, for the results. */
  judge(login: number, isPromoted: boolean | undefined) {
    const player = this.sheets.get(login)?.player.id;
    const entry = player === undefined ? undefined : entryIn(this.stage, player);
    if (entry) keepEntry(player!, { ...entry, isPromoted });
    return entry !== undefined;
  }

  /** The place of a player after the end, if the match itself decides the places. */
  protected placeOf(_seat: Seat): number | undefined {
    return undefined;
  }

  /** Compares two players by their order in the event's ranking. Robots and players without a word come last. */
  get byRanking() {
    const order = standingsOf(this.stage, this.group).map(({ userId }) => userId);
    const positionOf = (login: number) => {
      const sheet = this.sheets.get(login);
      const position = sheet ? order.indexOf(sheet.player.id) : -1;
      return position === -1 ? order.length : position;
    };
    return (one: number, other: number) => positionOf(one) - positionOf(other);
  }

  /** All players for the referee's page, those who are called up first. */
  get players() {
    const { answers } = this.view();
    const isCalled = (seat: Seat) => answers.get(loginOf(seat))?.isCalled === true;
    const seats = this.room.players.toSorted((one, two) => Number(isCalled(two)) - Number(isCalled(one)));
    return seats.map((seat) => {
      const sheet = this.sheets.get(seat.userId);
      const isOwnLogin = !sheet || sheet.player.id === seat.userId;
      const isOut = this.hasWithdrawn(seat.userId);
      return {
        login: loginOf(seat),
        name: seat.username,
        /** The owner of the device's login, if this is another user. */
        account: isOwnLogin ? undefined : accountById(seat.userId)?.info.username,
        number: sheet?.number,
        isHere: !isAway(seat),
        points: sheet?.points,
        place: isOut ? undefined : this.placeOf(seat),
        isPromoted: isOut ? false : sheet?.entry?.isPromoted,
        ...answers.get(loginOf(seat)),
      };
    });
  }
}
