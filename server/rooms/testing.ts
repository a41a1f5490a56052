import { once } from 'node:events';
import { afterAll, beforeAll } from 'vitest';
import { WebSocket } from 'ws';
import type { GameAlias } from '../../contract/games.ts';
import type { RoomRequest } from '../../contract/records/room.ts';
import type { GameMode, GroupInfo, PlayMode, RoomFrame, RoomVerb } from '../../contract/rooms.ts';
import { games } from '../games/catalog.ts';
import { gameArea } from '../games/handlers.ts';
import { listOf } from '../games/sources.ts';
import { tryAreas } from '../http/testing.ts';
import { TrialLine } from '../http/trialLine.ts';
import { settings } from '../settings.ts';
import { roomArea } from './handlers.ts';
import { roomServer } from './server.ts';

const server = tryAreas(gameArea, roomArea);
export const { call, press, desk } = server;

let port = 0;

/** Restarts the room server on the port that the pupils know. */
export const restart = async () => {
  await roomServer.close();
  port = await roomServer.open(port);
};

/**
 * Starts a room server for the tests of a file. A second of play takes a few milliseconds. Where players have only
 * seconds to act, a busy machine needs a lower speed.
 */
export function useRooms(speed = 400) {
  beforeAll(async () => {
    settings.gameSpeed = speed;
    await restart();
  });
  afterAll(roomServer.close);
}

export const modeOf = (alias: GameAlias, play: PlayMode = '联机模式'): GameMode =>
  `${games.find((game) => game.alias === alias)!.name}|${play}`;
export const online = modeOf('pcjj');
export const practice = modeOf('pcjj', '训练模式');

/** The connection of one game page. */
export class Line extends TrialLine<RoomFrame> {
  constructor(
    socket: WebSocket,
    private readonly mode: GameMode,
  ) {
    super(socket);
  }

  send(verb: RoomVerb, payload?: unknown) {
    const content = `${this.mode}#${verb}#${payload === undefined ? '' : `-${payload}`}`;
    this.socket.send(JSON.stringify({ type: 'chatMessage', data: { mine: { content } } }));
  }

  tags() {
    return this.frames.map(({ content }) => content.slice(this.mode.length));
  }
}

/** A logged-in pupil, who can send requests and join rooms. */
export function pupil(phone: string) {
  const { id: user_id, login, send: ask } = server.pupil(phone);

  return {
    id: user_id,
    ask,
    /** Makes a room for two. The game is the spelling competition, unless `matchType` names another one. */
    async create(request: Partial<RoomRequest> = {}) {
      const { matchType = 'pcjj' } = request;
      const { id: game_id } = games.find(({ alias }) => alias === matchType)!;
      const { data: groups } = await ask('getTypeList', { pid: listOf(matchType) });
      const usual = { matchType, game_id, groupname: '', people_num: 2, pwd: '', type_id: groups[0]!.id };
      const { data } = await ask('createRoom', { ...usual, game_mode: modeOf(matchType), ...request });
      return data;
    },
    async connect(id: number, mode: GameMode) {
      const socket = new WebSocket(`ws://${settings.host}:${port}?token=${login()}&group_id=${id}`);
      const line = new Line(socket, mode);
      await once(socket, 'open');
      return line;
    },
    async enter({ id, game_id }: GroupInfo, play: PlayMode = '联机模式') {
      const line = await this.connect(id, modeOf(games.find((game) => game.id === game_id)!.alias, play));
      line.send('进入房间', user_id);
      return line;
    },
  };
}
export type Pupil = ReturnType<typeof pupil>;

/** Two pupils in one online room, before the start. */
export async function twoInRoom(host: Pupil, guest: Pupil, request: Partial<RoomRequest> = {}) {
  const room = await host.create(request);
  const hostLine = await host.enter(room);
  await guest.ask('checkBeforeEnterRoom', { group_id: room.id });
  const guestLine = await guest.enter(room);
  await guestLine.next('进入房间');
  return { room, hostLine, guestLine };
}

/** Two pupils in a running match. */
export async function twoInMatch(host: Pupil, guest: Pupil, request?: Partial<RoomRequest>) {
  const joined = await twoInRoom(host, guest, request);
  joined.guestLine.send('准备就绪');
  await joined.hostLine.next('准备就绪');
  joined.hostLine.send('游戏开始');
  return joined;
}
