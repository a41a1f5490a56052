import { once } from 'node:events';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { WebSocketServer, type WebSocket } from 'ws';
import { settings } from '../settings.ts';
import { hostOf, originOf, withHost } from './hosts.ts';

/** A line that gives no sign of life between two of these is dead. */
const pulse = 10_000;

/** Whoever is asked for a sign of life gives it within so many milliseconds. */
const answersWithin = 2500;

/** So many messages may come at once, as when a page catches up after a lost line; after that, so many a second. */
const mostAtOnce = 120;
const mostPerSecond = 20;

/** When so many bytes wait to be sent, nobody reads them any more. */
const mostWaiting = 1024 * 1024;

/** One lasting connection. It ends by itself when it is dead, or when its client floods the server or stops reading. */
export interface Line {
  send: (frame: object) => void;
  /** Hears what the client sends, as far as it is JSON; signs of life are echoed where that is asked for. */
  hear: (act: (message: unknown) => void, options?: { echoesBeats?: boolean }) => void;
  /** Hears bytes, which are no JSON. */
  hearBytes: (act: (bytes: Buffer) => void) => void;
  onEnd: (act: () => void) => void;
  /** Tells whether the client is still there. If he is not, the line ends first. */
  answers: () => Promise<boolean>;
  close: (code?: number) => void;
}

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
  socket.on('error', () => socket.terminate());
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

async function answers(socket: WebSocket) {
  if (socket.readyState !== socket.OPEN) return false;
  const timer = setTimeout(() => socket.terminate(), answersWithin);
  const heard = new AbortController();
  const { signal } = heard;
  socket.ping();
  const isThere = await Promise.race([
    once(socket, 'pong', { signal }).then(() => true),
    once(socket, 'close', { signal }).then(() => false),
  ]).catch(() => false);
  clearTimeout(timer);
  heard.abort();
  return isThere;
}

function read(data: unknown) {
  try {
    return JSON.parse(String(data)) as { type?: unknown; start_time?: unknown } | null;
  } catch {
    return null;
  }
}

/** `origin` is where the pictures are. */
function lineOn(socket: WebSocket, origin: string): Line {
  watchOver(socket);
  const isFlood = countMessages();
  const heard: ((message: unknown) => void)[] = [];
  const heardBytes: ((bytes: Buffer) => void)[] = [];
  let echoes = false;

  function send(frame: object) {
    if (socket.bufferedAmount > mostWaiting) socket.terminate();
    else socket.send(withHost(JSON.stringify(frame), origin));
  }
  socket.on('message', (data, isBinary) => {
    if (isFlood()) return socket.terminate();
    if (isBinary) return heardBytes.forEach((act) => act(data as Buffer));
    const message = read(data);
    if (message?.type !== 'heartbeat') heard.forEach((act) => act(message));
    else if (echoes) send({ type: 'heartbeat', start_time: Number(message.start_time) || undefined });
  });

  return {
    send,
    hear(act, { echoesBeats = false } = {}) {
      heard.push(act);
      echoes = echoesBeats;
    },
    hearBytes: (act) => void heardBytes.push(act),
    onEnd: (act) => void socket.on('close', act),
    answers: () => answers(socket),
    close: (code) => socket.close(code),
  };
}

type Connect = (line: Line, query: URLSearchParams) => void;
/** The address is what was called: host and path. */
type ConnectByPath = (line: Line, query: URLSearchParams, address: string) => void;

/** One message at a time: what follows from it may have to listen for the next one. */
const rules = { maxPayload: 64 * 1024, allowSynchronousEvents: false };

/**
 * Lasting connections on the port of a server that answers other calls too, by their paths. They are there for pages
 * that came over https as well. Gives what ends them all.
 */
export function openLines(server: Server, paths: Record<string, ConnectByPath>) {
  const lines = new WebSocketServer({ noServer: true, ...rules });
  server.on('upgrade', (request, socket, head) => {
    const [path = '', query] = request.url!.split('?');
    const connect = paths[path];
    if (!connect) return socket.destroy();
    lines.handleUpgrade(request, socket, head, (own) =>
      connect(
        lineOn(own, originOf(request.headers)),
        new URLSearchParams(query),
        hostOf(request.headers) + path,
      ),
    );
  });
  return async () => lines.clients.forEach((socket) => socket.terminate());
}

/** A server for lasting connections, which can be turned off and on again. */
export function lineServer(usualPort: number, purpose: string, connect: Connect) {
  let server: WebSocketServer | undefined;
  const guests = new Set<Line>();
  return {
    isOpen: () => server !== undefined,

    /** Takes a line that came by another port, as long as this server is on. */
    join(line: Line, query: URLSearchParams) {
      if (!server) return line.close();
      guests.add(line);
      line.onEnd(() => guests.delete(line));
      connect(line, query);
    },

    /** Starts listening; completes with the port. */
    async open(port = usualPort) {
      const { host } = settings;
      const opening = new WebSocketServer({ host, port, ...rules });
      opening.on('connection', (socket, { url = '', headers }) => {
        const origin = originOf(headers).replace(/:\d+$/, `:${settings.port}`);
        connect(lineOn(socket, origin), new URLSearchParams(url.split('?')[1]));
      });
      try {
        await once(opening, 'listening');
      } catch (problem) {
        const isTaken = (problem as NodeJS.ErrnoException).code === 'EADDRINUSE';
        throw isTaken
          ? new Error(`${host}:${port} is taken: ${purpose} need it. Set HOST to another address.`)
          : problem;
      }
      server = opening;
      return (opening.address() as AddressInfo).port;
    },

    /** Ends all connections. */
    async close() {
      const closing = server;
      server = undefined;
      if (!closing) return;
      for (const socket of closing.clients) socket.terminate();
      for (const line of guests) line.close();
      await new Promise((resolve) => closing.close(resolve));
    },
  };
}
