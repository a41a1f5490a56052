import { once } from 'node:events';
import type { AddressInfo } from 'node:net';
import { WebSocketServer, type RawData, type WebSocket } from 'ws';
import {
  noSeatCode,
  roomServerPort,
  type ChatMessage,
  type HeartbeatMessage,
  type RoomFrame,
} from '../../contract/rooms.ts';
import { accountOf } from '../accounts/accounts.ts';
import { settings } from '../settings.ts';
import { findHall } from './halls.ts';
import { findRoom } from './rooms.ts';

/** A line that gives no sign of life between two of these is dead. */
const pulse = 10_000;

/** So many messages may come at once, as when a page catches up after a lost line; after that, so many a second. */
const mostAtOnce = 120;
const mostPerSecond = 20;

/** When so many bytes wait to be sent, nobody reads them any more. */
const mostWaiting = 1024 * 1024;

let server: WebSocketServer | undefined;

/** Ends lines that died without saying so, as after a change of networks. */
function watchOver(socket: WebSocket) {
  let isAlive = true;
  socket.on('pong', () => (isAlive = true));
  const timer = setInterval(() => {
    if (!isAlive) return socket.terminate();
    isAlive = false;
    socket.ping();
  }, pulse);
  socket.on('close', () => clearInterval(timer));
}

/** Tells with each message whether its sender is flooding the server. */
function countMessages() {
  let allowed = mostAtOnce;
  let last = Date.now();
  return () => {
    const now = Date.now();
    allowed = Math.min(mostAtOnce, allowed + ((now - last) / 1000) * mostPerSecond * settings.gameSpeed) - 1;
    last = now;
    return allowed < 0;
  };
}

function read(data: RawData) {
  try {
    return JSON.parse(String(data)) as ChatMessage | HeartbeatMessage | null;
  } catch {
    return null;
  }
}

/** Cuts a command: the game mode, the verb between two "#", and perhaps "-" and a payload. */
function cut(content: unknown, mode: string) {
  if (typeof content !== 'string' || !content.startsWith(mode)) return undefined;
  const [, verb, payload = ''] = /^#([^#]+)#(?:-(.*))?$/s.exec(content.slice(mode.length)) ?? [];
  return verb === undefined ? undefined : { verb, payload };
}

/**
 * Who is calling is told by the token alone. A seat comes from the room check; a room's number opens nothing. Halls are
 * open to everybody.
 */
function connect(socket: WebSocket, address: string) {
  const query = new URLSearchParams(address.split('?')[1]);
  const user = accountOf(query.get('token') ?? undefined)?.info;
  const id = Number(query.get('group_id'));
  const place = findHall(id) ?? findRoom(id);
  if (!user || !place?.admits(user.id)) return socket.close(noSeatCode);

  const send = (message: RoomFrame | HeartbeatMessage) => {
    if (socket.bufferedAmount > mostWaiting) socket.terminate();
    else socket.send(JSON.stringify(message));
  };
  const listen = (frame: RoomFrame) => send(frame);
  const isFlood = countMessages();
  watchOver(socket);
  socket.on('error', () => socket.terminate());
  socket.on('close', () => place.hangUp(listen));
  socket.on('message', (data) => {
    if (isFlood()) return socket.terminate();
    const message = read(data);
    if (message?.type === 'heartbeat')
      return send({ type: 'heartbeat', start_time: Number(message.start_time) || undefined });
    const command = cut(message?.data?.mine?.content, place.mode);
    if (command) place.command(user.id, command.verb, command.payload, listen);
  });
}

export const isRoomServerOpen = () => server !== undefined;

/** Starts listening; completes with the port. */
export async function openRoomServer(port = roomServerPort) {
  const { host } = settings;
  const opening = new WebSocketServer({ host, port, maxPayload: 64 * 1024 });
  opening.on('connection', (socket, { url = '' }) => connect(socket, url));
  try {
    await once(opening, 'listening');
  } catch (problem) {
    const isTaken = (problem as NodeJS.ErrnoException).code === 'EADDRINUSE';
    throw isTaken
      ? new Error(`${host}:${port} is taken: rooms need it. Set HOST to another address.`)
      : problem;
  }
  server = opening;
  return (opening.address() as AddressInfo).port;
}

/** Ends all connections. The rooms stay as they are, and go on when their players are back. */
export async function closeRoomServer() {
  const closing = server;
  server = undefined;
  if (!closing) return;
  for (const socket of closing.clients) socket.terminate();
  await new Promise((resolve) => closing.close(resolve));
}
