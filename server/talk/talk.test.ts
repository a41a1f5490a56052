import { expect, test, vi } from 'vitest';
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
  expect((await say('i like noodles')).code).toBe(5010);
  expect((await say('hello', other)).code).toBe(200);
  await press('talk/reset');
  expect((await say('hello')).code).toBe(200);
  expect((await say('hello', 'nobody')).code).toBe(401);
});

test('help goes on after midnight, but not after a long pause', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const sayAt = async (time: string, said: string) => {
    vi.setSystemTime(Date.parse(`2027-03-${time}+08:00`));
    return (await say(said)).data;
  };
  await sayAt('01T23:58', 'i want to die');
  expect(await sayAt('02T00:01', 'i am on the roof')).toMatchObject({
    content: expect.stringMatching(/^I hear you/),
  });
  expect(await sayAt('02T08:00', 'hello')).toMatchObject({ content: expect.stringMatching(/^(Hello|Hi)!/) });
  vi.useRealTimers();
});

test.each([
  ['apple', 200],
  ['../../etc/passwd', 400],
])('the voice for "%s"', { timeout: 20_000 }, async (content, code) => {
  expect((await call('getWordVoice', { content })).code).toBe(code);
});
