import { gameTable } from '../../contract/games.ts';
import type { MatchingHallInfo } from '../../contract/records/room.ts';
import { originsHall, type GameMode, type RoomFrame, type RoomTag } from '../../contract/rooms.ts';
import { accountById } from '../accounts/accounts.ts';
import { games } from '../games/catalog.ts';
import { listOf, sourceOf } from '../games/sources.ts';
import { groupsOf } from '../library/groups.ts';
import { Clock } from './clock.ts';
import { playable } from './games/index.ts';
import { openRoom } from './rooms.ts';
import type { Listener } from './seat.ts';

/** How many seconds a lone player waits for others. Then the countdown starts anyway, and he plays with robots. */
const patience = 10;
const countdown = 10;
/** The rest of the countdown when the hall is full. */
const lastSeconds = 3;

/** A hall where players wait for opponents who want to play the same game at the same level. */
class Hall {
  private readonly guests = new Map<number, Set<Listener>>();
  private readonly clock = new Clock();
  private isAttended = false;

  constructor(
    readonly id: number,
    readonly mode: GameMode,
    private readonly places: number,
    private readonly makeRoom: (peopleNum: number) => ReturnType<typeof openRoom>,
  ) {
    this.clock.run();
  }

  get info(): MatchingHallInfo {
    return { id: this.id, groupname: `候车大厅：${this.mode.split('|')[0]}`, avatar: '', sign: '' };
  }

  admits() {
    return true;
  }

  command(userId: number, verb: string, _payload: string, listen: Listener) {
    if (verb === '离开候车大厅') this.hangUp(listen);
    if (verb !== '进入候车大厅') return;
    this.guests.set(userId, (this.guests.get(userId) ?? new Set()).add(listen));
    this.tell(`#进入候车大厅#-${userId}`);
    void this.attend();
  }

  /**
   * A player who has lost his connection enters again with a new one. If he also waits on another device, he stays in
   * the hall.
   */
  hangUp(listen: Listener) {
    for (const [id, listeners] of this.guests) {
      if (listeners.delete(listen) && listeners.size === 0) this.remove(id);
    }
  }

  private remove(id: number) {
    if (this.guests.delete(id)) this.tell('#离开候车大厅#');
  }

  private tell(tag: RoomTag, fields: Partial<RoomFrame> = {}, to = [...this.guests]) {
    const _total_user_info = to.map(([id]) => {
      return { id, user_id: id, username: accountById(id)!.info.username, status: 1 };
    });
    const frame = { content: this.mode + tag, _total_user_info, ...fields };
    for (const [, listeners] of to) for (const listen of listeners) listen(frame);
  }

  private async attend() {
    if (this.isAttended) return;
    this.isAttended = true;
    while (this.guests.size > 0) if (await this.gather()) this.match();
    this.isAttended = false;
  }

  /** Resolves to true when a match can begin, and to false when all players have gone. */
  private async gather() {
    for (let waited = 0; this.guests.size === 1 && waited < patience; waited++) await this.clock.wait(1);
    for (let passed = 0; this.guests.size > 0 && passed <= countdown; passed++) {
      if (this.guests.size >= this.places) passed = Math.max(passed, countdown - lastSeconds);
      this.tell('30秒匹配倒计时', { _downtime30: passed });
      await this.clock.wait(1);
    }
    return this.guests.size > 0;
  }

  /** Gives the players who came first a room of their own. */
  private match() {
    const matched = [...this.guests].slice(0, this.places);
    const room = this.makeRoom(Math.max(2, matched.length));
    for (const [id] of matched) {
      room.sit(accountById(id)!.info);
      this.guests.delete(id);
    }
    this.tell('匹配成功，创建游戏房间并进入', { _group_info: room.info }, matched);
  }
}

/** The halls by their ids, which are smaller than those of rooms and stay the same after a restart. */
const halls = new Map<number, Hall>();

const originsGame = games.find(({ alias }) => gameTable[alias].byOrigin)!.id;

/**
 * Each group of each game has a hall of its own. The groups count from 1, because the first id belongs to the hall of
 * word origins.
 */
const idOf = (gameId: number, place: number) => gameId * 100 + place + 1;

function openHall(id: number) {
  const [gameId, place] = id === originsHall ? [originsGame, 0] : [Math.trunc(id / 100), (id % 100) - 1];
  const game = games.find((one) => one.id === gameId);
  const group = game && groupsOf(listOf(game.alias))[place!];
  if (!game || !group) return undefined;
  const mode: GameMode = `${game.name}|联机模式`;
  return new Hall(id, mode, game.max_people_num, (peopleNum) => {
    const source = sourceOf(game.alias, group.id);
    return openRoom({
      game,
      rules: playable[game.alias],
      mode,
      peopleNum,
      source,
      groupname: `${mode}|${source.name}`,
      isMatched: true,
    });
  });
}

export function findHall(id: number) {
  const hall = halls.get(id) ?? openHall(id);
  if (hall) halls.set(id, hall);
  return hall;
}

export function hallFor({ game_id, type_id }: Record<'game_id' | 'type_id', unknown>) {
  const game = games.find(({ id }) => id === Number(game_id));
  const place = game ? groupsOf(listOf(game.alias)).findIndex(({ id }) => id === Number(type_id)) : -1;
  return game && place >= 0 ? findHall(idOf(game.id, place)) : undefined;
}
