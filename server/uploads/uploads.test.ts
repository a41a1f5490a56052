/*
 * Tests uploads from the request to the file on disk and back. A real server on a free port
 * receives the forms, because running and aborted requests need real connections, while stored
 * files are fetched with `inject`. The tests share the data folder and one signed-in pupil, whose
 * daily allowance they use up bit by bit; tests that need a full allowance create their own
 * account. The last test uses up the shared one and so has to stay last.
 */
import { readdirSync } from 'node:fs';
import { utimes } from 'node:fs/promises';
import { request } from 'node:http';
import fastify from 'fastify';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { createAccount, findAccount, openSession } from '../accounts/accounts.ts';
import { openDemoAccounts } from '../accounts/demo.ts';
import { settings } from '../settings.ts';
import { KeptMap, saved } from '../store/index.ts';
import { deleteLeftovers } from './leftovers.ts';
import { takeRoom } from './measure.ts';
import { openUploads } from './uploads.ts';

// Creates the account whose session is opened below.
await openDemoAccounts();
const app = fastify();
const { token } = openSession(findAccount('13900000001')!);
let address: string;
/**
 * Only the first bytes have to be those of a PNG. `latin1` keeps \x89 as a single byte, where
 * UTF-8 would make two of it and the type would not be recognised.
 */
const png = Buffer.from('\x89PNG\r\n\x1a\n and the rest', 'latin1');

beforeAll(async () => {
  await openUploads(app);
  address = await app.listen({ host: '127.0.0.1', port: 0 });
});
afterAll(() => app.close());

/**
 * Sends a misleading file name and type with every file. Neither may influence the stored path or
 * the type it is served with.
 */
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

test('a picture is stored in its folder and served with its real type', async () => {
  const { code, data } = await upload('tavr/app/image/headImg/', png);
  expect(code).toBe(200);
  expect(data).toMatch(/^\/cdn\/uploads\/tavr\/app\/image\/headImg\/[\w-]+\.png$/);
  const shown = await app.inject(data);
  expect(shown.rawPayload).toEqual(png);
  expect(shown.headers).toMatchObject({ 'content-type': 'image/png', 'x-content-type-options': 'nosniff' });
});

test.each([
  ['a folder above', '../', png, token],
  ['a folder above, inside a path', 'covers/../../accounts/', png, token],
  ['an absolute folder', '/etc/', png, token],
  ['no folder', '', png, token],
  ['a web page with the type of a picture', 'covers/', Buffer.from('<script>alert(1)</script>'), token],
  ['a visitor without a login', 'covers/', png, 'nobody'],
  ['a picture that is too large', 'covers/', Buffer.concat([png, Buffer.alloc(13_000_000)]), token],
])('%s is refused', async (_, folder, content, authorization) => {
  // The whole data folder is compared before and after, so a refused upload must not leave a file
  // or an empty folder anywhere.
  const before = readdirSync(settings.data, { recursive: true });
  const { code, msg } = await upload(folder, content, authorization);
  expect(code).toBe(authorization === token ? 400 : 401);
  expect(msg).not.toBe('');
  expect(readdirSync(settings.data, { recursive: true })).toEqual(before);
});

test('a running upload counts towards the limit, and an aborted one does not', async () => {
  // A new account has its full daily limit of 50 MB.
  const account = createAccount('15600000041');
  const { token: own } = openSession(account);
  const large = Buffer.concat([png, Buffer.alloc(11_000_000)]);
  // Four uploads announce 12 MB each but send only a few bytes and stay open. Their 48 MB leave
  // too little room for the 11 MB file.
  const endless = Array.from({ length: 4 }, () => {
    const headers = {
      authorization: own,
      'content-type': 'multipart/form-data; boundary=b',
      'content-length': 12_000_000,
    };
    const sending = request(`${address}/servers/applets/upload/uploadFileAliOss`, {
      method: 'POST',
      headers,
    });
    // Destroying a request can emit an error, which would fail the run without a listener.
    sending.on('error', () => undefined);
    sending.write('--b');
    return sending;
  });
  const send = async () => (await upload('covers/', large, own)).msg;
  const refusal = '今天上传得太多了，请明天再试';
  // Gives the room back at once. A busy server needs a while to notice all uploads, and each real one is slow.
  const tryRoom = () => takeRoom(account.info.id, large.length)();
  await vi.waitFor(() => expect(tryRoom).toThrow(refusal), 10_000);
  expect(await send()).toBe(refusal);
  // Keeps problems logged for the aborted uploads out of the test output.
  vi.spyOn(console, 'error').mockReturnValue();
  for (const one of endless) one.destroy();
  // The server notices the aborts after a while, so this repeats until there is room again.
  await vi.waitFor(tryRoom, 10_000);
  expect(await send()).toBe('');
});

test('the number of tiny files is limited, too', () => {
  const { id } = createAccount('15600000042').info;
  // Three bytes count as 10,000, so 5000 files use exactly 50,000,000 bytes. That is still
  // allowed, and the next file is not.
  for (let file = 0; file < 5000; file++) takeRoom(id, 3);
  expect(() => takeRoom(id, 3)).toThrow('今天上传得太多了，请明天再试');
});

test('an upload without a record is deleted after a month, and uploads are limited', async () => {
  // Two files are named in records, one is too young to be deleted, and "nobody" has neither
  // protection.
  const names = ['profile', 'chinese', 'new', 'nobody'] as const;
  const files = new Map<string, string>();
  for (const name of names) {
    const { data } = await upload('leftovers/', png);
    files.set(name, data);
    // One day past the limit of 30 days.
    const old = name === 'new' ? new Date() : new Date(Date.now() - 31 * 24 * 3600_000);
    await utimes(data.replace('/cdn', settings.data), old, old);
  }
  const records = new KeptMap<string, object>('named');
  // The Chinese text checks that a path is also found in a record stored with two bytes for each
  // character.
  records
    .set('profile', { photo: files.get('profile') })
    .set('chinese', { text: `题：${files.get('chinese')}` });
  // The records must be stored before the cleanup looks for paths in them.
  await saved();
  await deleteLeftovers();
  const left = await Promise.all(names.map(async (name) => (await app.inject(files.get(name)!)).statusCode));
  expect(left).toEqual([200, 200, 200, 404]);

  const large = Buffer.concat([png, Buffer.alloc(11_000_000)]);
  const codes = [];
  // Four files make 44 MB. The fifth would bring the total to 55 MB, over the daily 50 MB.
  for (let i = 0; i < 5; i++) codes.push((await upload('large/', large)).code);
  expect(codes).toEqual([200, 200, 200, 200, 400]);
});
