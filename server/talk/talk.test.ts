import { expect, test } from 'vitest';
import { findAccount, openSession } from '../accounts/accounts.ts';
import { tryAreas } from '../http/testing.ts';
import { talkArea } from './handlers.ts';

const { call, press } = tryAreas(talkArea);
const { token } = openSession(findAccount('13900000001')!);
const other = openSession(findAccount('13900000002')!).token;
const say = (content: string, by = token) => call('contentToMp3', { content }, by);

test('a pupil can talk fifty times a day, but reports of harm are always answered', async () => {
  expect((await say('')).code).toBe(200);
  for (let i = 1; i < 50; i++) await say('hello');
  expect(await say('hello')).toMatchObject({ code: 5010, data: null });
  for (const told of ['my father hits me', 'yes', 'my grandmother has cancer'])
    expect((await say(told)).code).toBe(200);
  expect((await say('hello')).code).toBe(5010);
  expect((await say('hello', other)).code).toBe(200);
  await press('talk/reset');
  expect((await say('hello')).code).toBe(200);
  expect((await say('hello', 'nobody')).code).toBe(401);
});

test.each([
  ['apple', 200],
  ['../../etc/passwd', 400],
])('the voice for "%s"', { timeout: 20_000 }, async (content, code) => {
  expect((await call('getWordVoice', { content })).code).toBe(code);
});
