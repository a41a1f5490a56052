/*
 * Sends messages that make the handling code throw, and checks that each costs its sender the
 * connection while a later client is still served.
 */
import { once } from 'node:events';
import { expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { settings } from '../settings.ts';
import { lineServer } from './sockets.ts';

test('a message that cannot be handled closes its connection, and the server goes on', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const server = lineServer(0, (line) =>
    line.hear((message) => line.send({ heard: String(message) }), { echoesBeats: true }),
  );
  const port = await server.open();
  const connect = async () => {
    const socket = new WebSocket(`ws://${settings.host}:${port}`);
    await once(socket, 'open');
    return socket;
  };
  // Neither property is a function, so turning this object into text or a number throws. The first
  // message fails in `String(message)`, the second in `Number(message.start_time)` of the echoed
  // heartbeat.
  const noText = { toString: 1, valueOf: 1 };
  for (const odd of [noText, { type: 'heartbeat', start_time: noText }]) {
    const socket = await connect();
    socket.send(JSON.stringify(odd));
    await once(socket, 'close');
  }
  const socket = await connect();
  socket.send('"hello"');
  const [data] = await once(socket, 'message');
  expect(JSON.parse(String(data))).toEqual({ heard: 'hello' });
  await server.close();
});
