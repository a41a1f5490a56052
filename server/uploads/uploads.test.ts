import { readdirSync } from 'node:fs';
import fastify from 'fastify';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findAccount, openSession } from '../accounts/accounts.ts';
import { settings } from '../settings.ts';
import { openUploads } from './uploads.ts';

const app = fastify();
const { token } = openSession(findAccount('13900000001')!);
let address: string;
const png = Buffer.from('\x89PNG\r\n\x1a\n and the rest', 'latin1');

beforeAll(async () => {
  await openUploads(app);
  address = await app.listen({ host: '127.0.0.1', port: 0 });
});
afterAll(() => app.close());

async function upload(filePath: string, content: Buffer<ArrayBuffer>, authorization = token) {
  const form = new FormData();
  form.set('file', new File([content], '../../evil.html', { type: 'text/html' }));
  form.set('filePath', filePath);
  const reply = await fetch(`${address}/servers/applets/upload/uploadFileAliOss`, {
    method: 'POST',
    headers: { authorization },
    body: form,
  });
  return (await reply.json()) as { code: number; msg: string; data: string };
}

test('a picture is kept in its folder and shown as what it is', async () => {
  const { code, data } = await upload('tavr/app/image/headImg/', png);
  expect(code).toBe(200);
  expect(data).toMatch(/^\/cdn\/uploads\/tavr\/app\/image\/headImg\/[\w-]+\.png$/);
  const shown = await app.inject(data);
  expect(shown.rawPayload).toEqual(png);
  expect(shown.headers).toMatchObject({ 'content-type': 'image/png', 'x-content-type-options': 'nosniff' });
});

test.each([
  ['a folder above', '../', png, token],
  ['a folder above, further in', 'covers/../../accounts/', png, token],
  ['an absolute folder', '/etc/', png, token],
  ['no folder', '', png, token],
  ['a page that calls itself a picture', 'covers/', Buffer.from('<script>alert(1)</script>'), token],
  ['a visitor without a login', 'covers/', png, 'nobody'],
  ['a picture that is too large', 'covers/', Buffer.concat([png, Buffer.alloc(13_000_000)]), token],
])('%s is refused', async (_, folder, content, authorization) => {
  const before = readdirSync(settings.data, { recursive: true });
  const { code, msg } = await upload(folder, content, authorization);
  expect(code).toBe(authorization === token ? 400 : 401);
  expect(msg).not.toBe('');
  expect(readdirSync(settings.data, { recursive: true })).toEqual(before);
});
