import { once } from 'node:events';
import { afterAll, beforeAll } from 'vitest';
import { WebSocket } from 'ws';
import type { DeviceCommand, RefereeAppMessage, RefereeStatusMessage } from '../../contract/finals.ts';
import { competitionAreas } from '../competition/index.ts';
import { matchServer } from '../competition/channel.ts';
import { tryAreas } from '../http/testing.ts';
import { TrialLine } from '../http/trialLine.ts';
import { settings } from '../settings.ts';
import { finalsArea } from './handlers.ts';

const server = tryAreas(...competitionAreas, finalsArea);
export const { call, press, desk } = server;

let port = 0;

/** Starts a match server with a high game speed. */
export async function openFinals(speed = 40) {
  settings.gameSpeed = speed;
  port = await matchServer.open(0);
}

/** Starts a match server for the tests of a file. */
export function useFinals(speed?: number) {
  beforeAll(() => openFinals(speed));
  afterAll(matchServer.close);
}

/** The connection of a device in a final. */
export class Device<Frame extends { content?: string } = RefereeStatusMessage> extends TrialLine<Frame> {
  constructor(
    socket: WebSocket,
    private readonly group_id: number,
  ) {
    super(socket);
  }

  say(content: DeviceCommand, data: RefereeAppMessage['data']) {
    const { group_id } = this;
    this.socket.send(JSON.stringify({ ver: 2, type: 'app', content, group_id, data }));
  }
}

/** A pupil with a separate device. */
export function pupil(phone: string) {
  const { id: user_id, login, send: ask } = server.pupil(phone);
  return {
    id: user_id,
    ask,
    async connect(group_id: number) {
      const query = `from=app&type=gameStatus&token=${login()}&user_id=${user_id}&group_id=${group_id}`;
      const socket = new WebSocket(`ws://${settings.host}:${port}?${query}`);
      const device = new Device(socket, group_id);
      await once(socket, 'open');
      return device;
    },
  };
}
