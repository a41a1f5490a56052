/*
 * Tests login by face from the stored photo to the new session. `saveAvatarInfo` stores a photo,
 * `faceLogin` compares another one with it and returns a ticket, and `appLogin` accepts that
 * ticket in place of a code. The tests share the owner's face, which is stored once at the start,
 * and the switch for face login. A test that turns the switch off must therefore turn it on again.
 */
import { encode } from 'jpeg-js';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { accountArea } from '../accounts/handlers.ts';
import { createAccount, findAccount, openSession } from '../accounts/accounts.ts';
import { loginArea } from '../accounts/login.ts';
import { tryAreas } from '../http/testing.ts';
import { takeRoom } from '../uploads/measure.ts';
import { faceArea } from './handlers.ts';

const { call, press } = tryAreas(loginArea, accountArea, faceArea);
const owner = '13900000001';
const { id } = findAccount(owner)!.info;
const { token } = openSession(findAccount(owner)!);

/** A pattern of light and dark spots, different for each `face`. `light` is the brightness of the room. */
function photo(face: number, light = 0) {
  // Each pixel takes four bytes. Filling them with 255 first makes the picture opaque, and the
  // loop then overwrites the three colour bytes.
  const [width, height] = [90, 120];
  const data = Buffer.alloc(4 * width * height, 255);
  for (let at = 0; at < width * height; at++) {
    const [x, y] = [at % width, Math.floor(at / width)];
    // The shade stays between 48 and 208. A `light` of 25 raises the top to 233, still below 255,
    // where a byte would wrap round to dark.
    const shade = 128 + 80 * Math.sin((face * x) / 30 + y / 25) * Math.cos((face * y) / 40);
    data.fill(shade + light, 4 * at, 4 * at + 3);
  }
  return encode({ width, height, data }, 85).data.toString('base64');
}

/**
 * No token is sent, since the caller is not logged in yet.
 */
const compare = async (base64: string, phone = owner) => call('faceLogin', { phone, base64 });
const enter = (ticket: string, phone = owner) =>
  call('appLogin', { phone, sms_code: 'face', login_type: 'face', ticket });

// The photo is sent here with a `data:` prefix, while other tests send plain base64, so both forms
// are covered.
beforeAll(async () => {
  await press('accounts/face', { on: 'true' });
  const reply = await call(
    'saveAvatarInfo',
    { user_id: id, base64: `data:image/jpg;base64,${photo(1)}` },
    token,
  );
  expect(reply.code).toBe(200);
});
// Restores the clock even when a test fails halfway.
afterEach(() => vi.useRealTimers());

test('a recognised face gives a ticket for one login', async () => {
  const record = (await call('getUserInfo', undefined, token)).data;
  expect(record.avatar).toMatch(/^\/cdn\/uploads\/faces\/.+\.jpg$/);

  // The same face in a brighter room must still be recognised.
  const { ticket } = (await compare(photo(1, 25))).data;
  const { code, data } = await enter(ticket);
  expect(code).toBe(200);
  const entered = await call('getUserInfo', undefined, data.token);
  expect(entered.data).toMatchObject({ phone: owner });
  expect((await enter(ticket)).code).toBe(400);
});

test('a teacher can store faces only for his own pupils', async () => {
  const [pupil, stranger] = [findAccount('13900000004')!.info, createAccount('15600000031').info];
  const teacher = openSession(findAccount('13900000009')!).token;
  const store = async (user_id: number, by: string) =>
    (await call('saveAvatarInfo', { user_id, base64: photo(3) }, by)).code;
  // The owner may not store a face for another pupil, nor the teacher for an account outside his
  // classes.
  expect([await store(pupil.id, token), await store(stranger.id, teacher)]).toEqual([400, 400]);
  expect([pupil.avatar, stranger.avatar]).toEqual(['无', '无']);

  expect(await store(pupil.id, teacher)).toBe(200);
  // Logging in with the new photo shows that it was stored for the pupil, not for the teacher who
  // sent it.
  const { ticket } = (await compare(photo(3), pupil.phone)).data;
  expect((await enter(ticket, pupil.phone)).code).toBe(200);
});

test('a ticket is valid for one phone number and one minute', async () => {
  const tickets = [];
  // Two tickets are needed so that the wrong phone number and the late login are tested
  // independently.
  for (let i = 0; i < 2; i++) tickets.push((await compare(photo(1))).data.ticket);
  expect((await enter(tickets[0]!, '13900000002')).code).toBe(400);
  // Only `Date` is faked, so real timers keep running while the requests are awaited. The clock
  // moves one second past the minute.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 61_000 });
  expect((await enter(tickets[1]!)).code).toBe(400);
});

test.each([
  ['another face', photo(3), owner],
  ['a user without a stored face', photo(1), '13900000002'],
  ['a file that is not a photo', 'bm90IGEgcGhvdG8=', owner],
])('%s is refused', async (_, base64, phone) => {
  expect((await compare(base64, phone)).code).toBe(400);
});

test('no face is compared while face login is switched off', async () => {
  await press('accounts/face', { on: 'false' });
  expect((await compare(photo(1))).code).toBe(400);
  await press('accounts/face', { on: 'true' });
});

test("a pupil cannot store a face for another pupil's account", async () => {
  expect((await call('saveAvatarInfo', { user_id: id + 1, base64: photo(3) }, token)).code).toBe(400);
  expect(findAccount('13900000002')!.info.avatar).toBe('无');
});

test('faces count towards the daily upload limit', async () => {
  const { info } = createAccount('15600000032');
  const own = openSession({ info }).token;
  const store = async () => (await call('saveAvatarInfo', { user_id: info.id, base64: photo(4) }, own)).code;
  expect(await store()).toBe(200);
  // Uses up most of the daily room directly, so a few small photos are enough to reach the limit.
  takeRoom(info.id, 49_990_000);
  const codes = [];
  for (let i = 0; i < 5; i++) codes.push(await store());
  // Only the last reply is checked, because the size of the encoded photo decides which attempt is
  // the first to be refused.
  expect(codes.at(-1)).toBe(400);
});
