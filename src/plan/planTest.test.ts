import { beforeEach, expect, test, vi } from 'vitest';
import type { PlanProgress } from '@contract/records/plan.ts';
import type { UserInfo } from '@contract/records/user.ts';
import { $globalData } from '@/core/settings.ts';
import { ownWork, stored } from '@/core/stored.ts';
import { usePlanTest, type TestOrigin } from './planTest.ts';

const redirect = vi.hoisted(() => vi.fn());
vi.mock('@/platform/pages/index.ts', async (original) => ({
  ...(await original<object>()),
  usePage: () => ({ redirect }),
}));

const day: TestOrigin = {
  title: '打卡单词学习',
  zinPlanLogId: 7,
  wordReview: 'fillCard',
  dayId: '7-3',
  planClass: 'plan',
};
const review: TestOrigin = { title: '生词复习' };
const training: TestOrigin = { title: '生词复习', planClass: 'training' };

const left = {
  planWordListData: [{ id: 'apple' }, { id: 'pear' }],
  zinPlanIndex: 1,
  answerarray: [{ wordId: 'apple', spell: 'apple', isCorrect: 0, userSpell: 'apple' }],
} as PlanProgress;

beforeEach(() => {
  localStorage.clear();
  redirect.mockClear();
  stored.set('USER_INFO', { id: 1 } as UserInfo);
  $globalData.wordListJson = 'the words of the page before';
});

/** The query of the test, without undefined values. */
const opened = () => JSON.parse(JSON.stringify(redirect.mock.lastCall![1])) as unknown;

test.each([
  [
    'a day',
    day,
    'zinPlanDateclock77-3',
    '确认已学习完此阶段单词，是否立即去打卡？',
    { zinPlanLogId: 7, planType: 'clock', wordReview: 'fillCard', dayId: '7-3', planClass: 'plan' },
  ],
  [
    'a review',
    review,
    'zinPlanDatereviewrevive',
    '确认已学习完此阶段单词，是否立即去测试？',
    { zinPlanLogId: 'revive', planType: 'review' },
  ],
  [
    'a review of training words',
    training,
    'trainDateReview',
    '确认已学习完此阶段单词，是否立即去测试？',
    { planType: 'review', planClass: 'training' },
  ],
])('the test of %s begins, goes on and begins again', (_, origin, key, msg, query) => {
  const gate = usePlanTest(origin);
  gate.ask();
  expect(gate.question.value).toEqual({ msg, confirmTitle: '这就去', cancelTitle: '再看看' });
  gate.enter();
  expect(gate.question.value).toBeUndefined();
  expect(opened()).toEqual(query);
  expect($globalData.wordListJson).toBe('the words of the page before');

  ownWork.set(key, left);
  gate.ask();
  expect(gate.question.value).toMatchObject({ confirmTitle: '继续打卡', cancelTitle: '重新打卡' });
  gate.enter();
  expect(opened()).toEqual({ ...query, zinPlanIndex: 2, answerarray: left.answerarray });
  expect(JSON.parse($globalData.wordListJson)).toEqual(left.planWordListData);

  gate.restart();
  expect(opened()).toEqual(query);
  expect(ownWork.get(key)).toBeUndefined();
});

test('a test that is unreadable or belongs to another pupil does not go on', () => {
  const key = 'zinPlanDateclock77-3';
  const gate = usePlanTest(day);
  const isOffered = () => gate.ask().confirmTitle === '继续打卡';
  ownWork.set(key, left);
  expect(isOffered()).toBe(true);
  stored.set('USER_INFO', { id: 2 } as UserInfo);
  expect(isOffered()).toBe(false);
  for (const damaged of [
    '{"zinPlan',
    {},
    { ...left, answerarray: [] },
    { ...left, planWordListData: undefined },
  ]) {
    ownWork.set(key, damaged);
    expect(isOffered()).toBe(false);
  }
});
