import { once } from 'node:events';
import type { AddressInfo } from 'node:net';
import { effectScope, type EffectScope } from 'vue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import { useLink, type LinkProfile } from './link.ts';

/** Like the browser's WebSocket, it reports a failed connection only by `close`. */
class BrowserSocket extends WebSocket {
  constructor(address: string) {
    super(address);
    this.on('error', () => undefined);
  }
}
vi.stubGlobal('WebSocket', BrowserSocket);

let server: WebSocketServer;
let port = 0;
const heard: string[] = [];
let isSilent = false;

async function listen() {
  server = new WebSocketServer({ host: '127.0.0.1', port });
  server.on('connection', (socket) =>
    socket.on('message', (data, isBinary) => {
      heard.push(isBinary ? (data as Buffer).toString('hex') : String(data));
      if (!isSilent) socket.send('{}');
    }),
  );
  await once(server, 'listening');
  port = (server.address() as AddressInfo).port;
}
async function shut() {
  for (const socket of server.clients) socket.terminate();
  await new Promise((done) => server.close(done));
}

let pages: EffectScope[] = [];
beforeEach(listen);
afterEach(async () => {
  for (const each of pages) each.stop();
  pages = [];
  heard.length = 0;
  isSilent = false;
  await shut();
});

/** A connection in a page of its own. */
function linkOf(profile: Partial<LinkProfile> = {}) {
  const scope = effectScope();
  pages.push(scope);
  const frames: unknown[] = [];
  const link = scope.run(() =>
    useLink({
      address: () => `ws://127.0.0.1:${port}?room=7`,
      heartbeat: { every: 40, message: () => 'beat', isEchoed: true },
      onFrame: (frame) => frames.push(frame),
      ...profile,
    }),
  )!;
  return { ...link, frames, leave: () => scope.stop() };
}

test('a page has one connection, even if it calls connect more than once', async () => {
  const link = linkOf();
  link.connect();
  link.connect();
  await vi.waitUntil(() => link.isOpen.value);
  link.connect();
  await vi.waitUntil(() => heard.length >= 3);
  expect(server.clients.size).toBe(1);
  expect(new Set(heard)).toEqual(new Set(['"beat"']));
});

test('frames arrive as records; anything else is dropped', async () => {
  const link = linkOf();
  server.once('connection', (socket) =>
    ['no json', 'null', '5', '{"a":1}'].forEach((text) => socket.send(text)),
  );
  link.connect();
  await vi.waitUntil(() => link.frames.length > 0);
  expect(link.frames[0]).toEqual({ a: 1 });
});

test('a lost connection is opened again until the server is back', async () => {
  const onLost = vi.fn();
  const onOpen = vi.fn();
  const link = linkOf({ retryAfter: 10, onLost, onOpen });
  link.connect();
  await vi.waitUntil(() => link.isOpen.value);
  await shut();
  await vi.waitUntil(() => onLost.mock.calls.length > 2);
  expect(link.isOpen.value).toBe(false);
  expect(link.send('lost')).toBe(false);
  await listen();
  await vi.waitUntil(() => link.isOpen.value);
  expect(onOpen).toHaveBeenCalledTimes(2);
  expect(server.clients.size).toBe(1);
});

test('a connection without responses is replaced by a new one', async () => {
  const onLost = vi.fn();
  const link = linkOf({ retryAfter: 10, onLost });
  isSilent = true;
  link.connect();
  await vi.waitUntil(() => onLost.mock.calls.length > 0);
  isSilent = false;
  await vi.waitUntil(() => link.isOpen.value && link.frames.length > 3);
  expect(server.clients.size).toBe(1);
});

const cut = () => server.clients.forEach((socket) => socket.terminate());
const silence = () => void (isSilent = true);
const isShown = () => document.dispatchEvent(new Event('visibilitychange'));
const hasNetwork = () => dispatchEvent(new Event('online'));

test.each([
  ['back in the foreground, a connection that was cut', isShown, cut],
  ['back in the foreground, a connection that died without a close event', isShown, silence],
  ['after a change of networks, a connection that died without a close event', hasNetwork, silence],
  ['after a change of networks, a connection to a server that only pushes', hasNetwork, silence, false],
])('%s is replaced at once', async (_, wake, die, isEchoed = true) => {
  const onOpen = vi.fn();
  const heartbeat = { every: 60_000, message: () => 'beat', isEchoed };
  const link = linkOf({ retryAfter: 60_000, heartbeat, onOpen });
  link.connect();
  await vi.waitUntil(() => link.isOpen.value);
  wake();
  die();
  await vi.waitUntil(() => onOpen.mock.calls.length === 2, 3000);
  expect(onOpen.mock.calls, 'what was pushed meanwhile is missing').toEqual([[false], [true]]);
});

test('a connection to a server that only pushes is kept when the server is silent', async () => {
  const onLost = vi.fn();
  const link = linkOf({ onLost, heartbeat: { every: 2, message: () => 'beat', isEchoed: false } });
  isSilent = true;
  link.connect();
  await vi.waitUntil(() => heard.length > 5);
  expect(onLost).not.toHaveBeenCalled();
});

test('recordings travel as bytes, one connection each, without heartbeats', async () => {
  const link = linkOf({ heartbeat: undefined });
  for (const take of [1, 2]) {
    link.connect();
    await vi.waitUntil(() => link.isOpen.value);
    link.send({ take });
    link.send(new Uint8Array([take, 255]));
    await vi.waitUntil(() => heard.length === 2 * take);
    link.hangUp();
    await vi.waitUntil(() => server.clients.size === 0);
  }
  expect(heard).toEqual(['{"take":1}', '01ff', '{"take":2}', '02ff']);
});

test.each(['close', 'leave'] as const)('after its %s a page does not connect again', async (end) => {
  const onLost = vi.fn();
  const link = linkOf({ retryAfter: 1, onLost });
  link.connect();
  await vi.waitUntil(() => link.isOpen.value);
  link[end]();
  link.connect();
  await vi.waitUntil(() => server.clients.size === 0);
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(server.clients.size).toBe(0);
  expect(onLost).not.toHaveBeenCalled();
});
