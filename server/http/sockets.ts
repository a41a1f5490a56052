import { once } from 'node:events';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { WebSocketServer, type WebSocket } from 'ws';
import { settings } from '../settings.ts';
import { hostOf, originOf, withHost } from './hosts.ts';

/** Milliseconds between two pings. A connection without a pong between them is considered dead. */
const pulse = 10_000;

/** Timeout for the response to a ping, in milliseconds. */
const answersWithin = 2500;

/** Limits for messages: how many may come at once, as when a page reconnects, and then how many per second. */
const mostAtOnce = 120;
const mostPerSecond = 20;

/** Bytes. If more are waiting to be sent, the client no longer reads them. */
const mostWaiting = 1024 * 1024;

/**
 * A socket connection. It is closed when it is dead, when its client floods the server or stops reading, or when one of
 * its messages cannot be handled.
 */
export interface Line {
  send: (frame: object) => void;
  /**
   * Receives the client's JSON messages. Heartbeats are not among them. With `echoesBeats`, they are sent back.
   */
  hear: (act: (message: unknown) => void, options?: { echoesBeats?: boolean }) => void;
  /** Receives binary messages. */
  hearBytes: (act: (bytes: Buffer) => void) => void;
  onEnd: (act: () => void) => void;
  /** Whether the client still responds. If not, the connection is closed first. */
  answers: () => Promise<boolean>;
  close: (code?: number) => void;
}

/** Closes connections that died without a close event, as after a change of networks. */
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

/** Returns a function that counts a message and tells whether the sender floods the server. */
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

/** `origin` is added to the paths of pictures. */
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
  function receive(data: unknown, isBinary: boolean) {
    if (isBinary) return heardBytes.forEach((act) => act(data as Buffer));
    const message = read(data);
    if (message?.type !== 'heartbeat') heard.forEach((act) => act(message));
    else if (echoes) send({ type: 'heartbeat', start_time: Number(message.start_time) || undefined });
  }
  socket.on('message', (data, isBinary) => {
    if (isFlood()) return socket.terminate();
    try {
      receive(data, isBinary);
    } catch (problem) {
      // Without this, one odd message would end the server with all its matches.
      console.error('A message could not be handled:', problem);
      socket.terminate();
    }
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
/** `address` is the host and the path that the client has called. */
type ConnectByPath = (line: Line, query: URLSearchParams, address: string) => void;

/**
 * Messages are handled one at a time, because the code that handles one may have to add a listener for the
 * next.
 */
const rules = { maxPayload: 64 * 1024, allowSynchronousEvents: false };

/**
 * Accepts socket connections on the port of the HTTP server, by their paths. Pages loaded over https can use
 * them too. Returns a function that closes them all.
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

/** A server for socket connections, which can be closed and opened again. */
export function lineServer(usualPort: number, connect: Connect) {
  let server: WebSocketServer | undefined;
  const guests = new Set<Line>();
  return {
    isOpen: () => server !== undefined,

    /** Accepts a connection from another port while this server is open. */
    join(line: Line, query: URLSearchParams) {
      if (!server) return line.close();
      guests.add(line);
      line.onEnd(() => guests.delete(line));
      connect(line, query);
    },

    /** Starts listening, and resolves to the port. */
    async open(port = usualPort) {
      const { host } = settings;
      const opening = new WebSocketServer({ host, port, ...rules });
      opening.on('connection', (socket, { url = '', headers }) => {
        const origin = originOf(headers).replace(/:\d+$/, `:${settings.port}`);
        connect(lineOn(socket, origin), new URLSearchParams(url.split('?')[1]));
      });
      await once(opening, 'listening');
      server = opening;
      return (opening.address() as AddressInfo).port;
    },

    /** Closes all connections. */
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
