import { createHmac } from 'node:crypto';
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import type { LiveFrame } from '../../contract/records/speech.ts';
import { openLines } from '../http/sockets.ts';
import { settings } from '../settings.ts';
import { recogniseLive } from './live.ts';
import { asIntegers, decode, noise } from './sound.ts';
import { say } from './testing.ts';

const server = createServer();
const closeLines = openLines(server, { '/live': recogniseLive });
beforeAll(async () => {
  await once(server.listen(0, '127.0.0.1'), 'listening');
});
afterAll(async () => {
  await closeLines();
  server.close();
});

const now = Math.floor(Date.now() / 1000);

function open({ expired = now + 3600, secret = settings.speech.secretKey } = {}) {
  const { port } = server.address() as AddressInfo;
  const query = `expired=${expired}&secretid=${settings.speech.secretId}&timestamp=${now}&voice_id=a%20b`;
  const address = `127.0.0.1:${port}/live?${query}`;
  const signature = createHmac('sha1', secret).update(address).digest('base64');
  const socket = new WebSocket(`ws://${address}&signature=${encodeURIComponent(signature)}`);
  const frames: LiveFrame[] = [];
  socket.on('message', (data) => frames.push(JSON.parse(String(data))));
  return { socket, frames };
}

test('the speaker gets the text of each sentence while speaking', { timeout: 30_000 }, async () => {
  const { socket, frames } = open();
  await once(socket, 'open');
  for (const text of ['my word is A. P. P. L. E.', 'pardon']) {
    const sound = asIntegers(await decode(await say(text)));
    for (let at = 0; at < sound.length; at += 2560) socket.send(sound.slice(at, at + 2560));
  }
  socket.send(asIntegers(noise(0.5, 0.001)));
  const said = () => frames.flatMap(({ result }) => (result?.slice_type === 2 ? result.voice_text_str : []));
  await expect.poll(said, { timeout: 20_000 }).toContain('pardon.');
  expect(frames[0]).toEqual({ code: 0, message: 'success', voice_id: 'a b' });
  expect(said().join(' ')).toMatch(/^my word is .*a.* p.* p.* l.* e.* pardon\.$/);
  expect(frames.some(({ result }) => result?.slice_type === 1)).toBe(true);
  socket.close();
});

test.each([
  ['with another key', { secret: 'guessed' }],
  ['too long ago', { expired: now - 1 }],
])('an address that was signed %s is refused', async (_, signed) => {
  const { socket, frames } = open(signed);
  await once(socket, 'close');
  expect(frames).toMatchObject([{ code: 4002 }]);
});
