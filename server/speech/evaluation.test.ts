import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { openLines } from '../http/sockets.ts';
import { settings } from '../settings.ts';
import { evaluate } from './evaluation.ts';
import { noise } from './sound.ts';
import { asTake } from './testing.ts';

const server = createServer();
const closeLines = openLines(server, { '/ws': evaluate });
beforeAll(async () => {
  await once(server.listen(0, '127.0.0.1'), 'listening');
});
afterAll(async () => {
  await closeLines();
  server.close();
});

const { appKey, secretKey, tokenId } = settings.evaluation;
function auth(timestamp = Date.now(), secret = secretKey) {
  const sig = createHash('sha256').update(`${appKey}${timestamp}${secret}`).digest('hex');
  return { app: { applicationId: appKey, sig, alg: 'sha256', timestamp: String(timestamp), userId: 'bee' } };
}
const request = {
  coreType: 'en.prtl.exam',
  rank: 100,
  keyWords: ['dog'],
  refText: { lm: [{ text: 'A dog.' }] },
};
const start = { tokenId, request };
const stop = { cmd: 'stop' };
const quiet = asTake(noise(2, 0.001));

/** Sends messages and returns all responses until the service closes the connection. */
async function send(...messages: (object | Buffer)[]) {
  const socket = new WebSocket(`ws://127.0.0.1:${(server.address() as AddressInfo).port}/ws?version=2`);
  const replies: unknown[] = [];
  socket.on('message', (data) => replies.push(JSON.parse(String(data))));
  await once(socket, 'open');
  for (const message of messages) socket.send(Buffer.isBuffer(message) ? message : JSON.stringify(message));
  await once(socket, 'close');
  return replies;
}

test('a recording is scored once, and the response repeats the request', { timeout: 30_000 }, async () => {
  const [reply, ...others] = await send(auth(), start, quiet.subarray(0, 2500), quiet.subarray(2500), stop);
  expect(reply).toMatchObject({ request, result: { overall: 0 } });
  expect(others).toEqual([]);
});

test.each([
  ['a wrong signature', [auth(Date.now(), 'guessed'), start]],
  ['an old signature', [auth(Date.now() - 3600_000), start]],
  ['no signature', [start]],
  ['no sound', [auth(), start, stop]],
  ['sound that is none', [auth(), start, Buffer.from('no sound at all'), stop]],
  ['sound without an end', [auth(), start, ...Array.from({ length: 5 }, () => Buffer.alloc(40_000))]],
  ['nothing that makes sense', [{ hello: 1 }]],
])('%s gets no result', { timeout: 30_000 }, async (_, messages) => {
  const replies = await send(...messages);
  expect(replies).toEqual([expect.not.objectContaining({ result: expect.anything() })]);
});
