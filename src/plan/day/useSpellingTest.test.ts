/*
 * Plays whole spelling tests against mocked requests, pages and dialogs, on a fake clock. `open`
 * starts a test as a page would, and `write` answers one word and waits until the next begins or
 * the upload starts. Progress lies in the local storage, so a second `open` within a test acts
 * like a return to the page. The page object, the word list and the replies must be set before
 * `open`, which reads the query and the words at once.
 */
import { effectScope, ref, type EffectScope } from 'vue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PlanProgress, PlanResult, TestOutcome } from '@contract/records/plan.ts';
import type { UserInfo } from '@contract/records/user.ts';
import { $http } from '@/core/http.ts';
import { $globalData } from '@/core/settings.ts';
import { ownWork, stored } from '@/core/stored.ts';
import { askModal } from '@/platform/overlays/modal.ts';
import { resultKey, useSpellingTest } from './useSpellingTest.ts';

/**
 * Hoisted, because the mock factories run before the rest of this module. `useSpellingTest` takes
 * the fields out when it starts, so a new query counts only for the next `open`.
 */
const page = vi.hoisted(() => ({
  query: {} as Record<string, string>,
  visible: { value: true },
  back: vi.fn(async () => true),
  redirect: vi.fn(async () => true),
}));
// The other exports stay real, since the test reads its words with `readJson`.
vi.mock('@/platform/pages/index.ts', async (original) => ({
  ...(await original<object>()),
  usePage: () => page,
}));
vi.mock('@/platform/overlays/modal.ts', async (original) => ({
  ...(await original<object>()),
  askModal: vi.fn(),
}));

const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
const reply = <Data>(data: Data, code = 200, msg = '') => ({ code, msg, data });
/**
 * Where the progress is stored under the query that beforeEach sets.
 */
const key = 'zinPlanDateclock77-3';
/**
 * The second word has two spellings, either of which is right. Its id is the part before the
 * slash, `colour`.
 */
const words = ['apple', 'colour/color', 'pear'].map((spell) => ({ id: spell.split('/')[0], spell }));

const punch = vi.spyOn($http, 'punchClockSubmit');
const outcome = vi.spyOn($http, 'getPnchClockLog');
const day = vi.spyOn($http, 'getZinPlanLogInfo');
const ask = vi.mocked(askModal);

let scope: EffectScope;
let said: string[];
/**
 * Ends the previous test but leaves its stored progress. `said` then lists only the words that the
 * new test has begun.
 */
function open() {
  scope?.stop();
  scope = effectScope();
  said = [];
  return scope.run(() => useSpellingTest(({ spell }) => said.push(spell)))!;
}
async function write(game: ReturnType<typeof open>, text: string) {
  game.typed.value = text;
  game.answer(text ? 'normal' : 'pass');
  // A wrong answer waits for the pupil to go on. A right or passed one has already done so, and a
  // second call would skip a word.
  if (game.correction.value) game.goOn();
  await wait(0.5);
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  localStorage.clear();
  stored.set('USER_INFO', { id: 1 } as UserInfo);
  page.query = { zinPlanLogId: '7', dayId: '7-3', planType: 'clock', wordReview: 'fillCard' };
  page.visible = ref(true);
  $globalData.wordListJson = JSON.stringify(words);
  punch.mockResolvedValue(reply(null));
  outcome.mockResolvedValue(reply({ correctRate: '33%' } as TestOutcome));
  // A day without a record has not been punched, so the check at the start lets the test go on.
  day.mockResolvedValue(reply({ words: [], zinPlanId: 7 }));
});
afterEach(() => {
  scope.stop();
  vi.useRealTimers();
});

test('a word has a minute, which pauses while the page is hidden', async () => {
  const game = open();
  await wait(18);
  page.visible.value = false;
  await wait(100);
  // 60 − 18 = 42: the 100 hidden seconds do not count.
  expect(game.secondsLeft.value).toBe(42);
  page.visible.value = true;
  game.typed.value = 'appl';
  await wait(42);
  expect(game.correction.value).toBe('apple');
  // After a timeout the half-typed text is dropped. An `isCorrect` of 1 means wrong, and 0 right.
  expect(ownWork.get<PlanProgress>(key)?.answerarray).toMatchObject([{ isCorrect: 1, userSpell: '' }]);
  // The clock has stopped, and the correction stays until the pupil goes on.
  await wait(100);
  game.goOn();
  await wait(0.5);
  expect([said, game.secondsLeft.value]).toEqual([['apple', 'colour/color'], 60]);
});

test('a test goes on after a reload, but only for the same pupil', async () => {
  await write(open(), 'apple');
  // With this list empty, the words can come only from the stored progress.
  $globalData.wordListJson = '';
  const game = open();
  expect([game.index.value, said]).toEqual([1, ['colour/color']]);
  stored.set('USER_INFO', { id: 2 } as UserInfo);
  // The second pupil finds neither progress nor a list, so no word begins.
  expect(open().words).toEqual([]);
});

test('whatever fails after the last word, each word is sent once and the day is punched once', async () => {
  // Four attempts follow: the punch is cut off, then refused, then accepted while the result
  // fails, and the last asks only for the result. That makes three punches and two requests for
  // the result.
  punch.mockRejectedValueOnce(new Error('cut')).mockResolvedValueOnce(reply(null, 500, '太忙'));
  outcome.mockResolvedValueOnce(reply(null as never, 500, '太忙'));
  ask.mockResolvedValue(true);
  const game = open();
  await write(game, 'aple');
  await write(game, '');
  await write(game, 'pear');
  await wait(0);

  expect(ask.mock.calls.map(([{ text }]) => text)).toEqual(
    ['网络中断', '太忙', '太忙'].map((why) => `打卡结果上传过程中${why}，是否重新上传成绩？`),
  );
  expect([punch.mock.calls.length, outcome.mock.calls.length]).toEqual([3, 2]);
  const { record, ...sent } = punch.mock.lastCall![0];
  expect(sent).toEqual({
    id: '7-3',
    errorWordIds: ['apple', 'colour'],
    punchClockWordIds: ['pear'],
    replacement: true,
  });
  expect(JSON.parse(record)).toHaveLength(3);
  expect(page.redirect).toHaveBeenCalledOnce();
  expect(ownWork.get<PlanResult>(resultKey)).toMatchObject({ dayId: '7-3', planType: 'clock' });
});

test('a pupil who has punched the day on another device reads so, and is not asked to try again', async () => {
  // Code 239 is final: one dialog without a choice to retry, then back.
  punch.mockResolvedValueOnce(reply(null, 239, '已经打过卡了'));
  const game = open();
  for (const text of ['apple', 'color', 'pear']) await write(game, text);
  await wait(0);
  expect(ask.mock.calls).toEqual([[{ title: '提示', text: '已经打过卡了', confirm: '好的' }]]);
  expect([punch.mock.calls.length, page.back.mock.calls.length]).toEqual([1, 1]);
});

test('a day that was punched on another device before the test takes no answers', async () => {
  day.mockResolvedValueOnce(reply({ words: [], zinPlanId: 7, record: '[]' }));
  const game = open();
  await wait(0);
  // The answer is ignored, because giving up has closed the word. The index stays at 0.
  await write(game, 'apple');
  expect([ask.mock.calls.length, page.back.mock.calls.length, game.index.value]).toEqual([1, 1, 0]);
});

test('a late reply about the day does not take the punch of this test for another one', async () => {
  day.mockImplementationOnce(async () => {
    // Holds the reply back until the punch is on its way. All words have answers by then, so the
    // record may be this test's own and is ignored.
    while (punch.mock.calls.length === 0) await new Promise((resolve) => setTimeout(resolve, 100));
    return reply({ words: [], zinPlanId: 7, record: '[]' });
  });
  // Keeps the upload open for a second, so that the late reply arrives in the middle of it.
  // `setTimeout` passes its last argument to `resolve`.
  punch.mockImplementationOnce(() => new Promise((resolve) => setTimeout(resolve, 1000, reply(null))));
  const game = open();
  for (const text of ['apple', 'color', 'pear']) await write(game, text);
  await wait(2);
  expect([ask.mock.calls.length, page.back.mock.calls.length]).toEqual([0, 0]);
  expect(page.redirect).toHaveBeenCalledOnce();
});

test('a review whose upload was cancelled keeps its test id when it is sent again', async () => {
  page.query = { zinPlanLogId: 'revive', planType: 'review' };
  const review = vi.spyOn($http, 'reviewErrWord').mockRejectedValueOnce(new Error('cut'));
  ask.mockResolvedValue(false);
  const game = open();
  for (const text of ['apple', 'color', 'pear']) await write(game, text);
  review.mockResolvedValue(reply({} as TestOutcome));
  // All answers are stored, so this sends them at once, with the id stored beside them.
  open();
  await wait(0);
  const [first, second] = review.mock.calls.map(([{ testId }]) => testId);
  // Without this, two undefined ids would pass as equal.
  expect(first).toBeTruthy();
  expect(second).toBe(first);
});

test('after a cancelled upload only the upload is left to do', async () => {
  punch.mockRejectedValueOnce(new Error('cut'));
  ask.mockResolvedValue(false);
  const game = open();
  for (const text of ['apple', 'color', 'pear']) await write(game, text);
  expect(page.back).toHaveBeenCalledOnce();

  open();
  await wait(0);
  // No word begins again; the ids below come from the stored answers.
  expect(said).toEqual([]);
  expect(punch.mock.lastCall![0].punchClockWordIds).toEqual(['apple', 'colour', 'pear']);
  expect(page.redirect).toHaveBeenCalledOnce();
});
