import { mount } from '@vue/test-utils';
import { effectScope, nextTick, ref, type EffectScope } from 'vue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openModals } from '@/platform/overlays/modal.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import NetworkMonitor, { type NetworkChangeEvent } from './NetworkMonitor.vue';
import { insist, useAnswerSubmit } from './useAnswerSubmit.ts';

let page: EffectScope;
let online = true;

function goOnline(now: boolean) {
  online = now;
  dispatchEvent(new Event(now ? 'online' : 'offline'));
}

beforeEach(() => {
  online = true;
  page = effectScope();
  vi.useFakeTimers();
  vi.spyOn(navigator, 'onLine', 'get').mockImplementation(() => online);
});
afterEach(() => {
  page.stop();
  openModals.splice(0);
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

test('an outage is told with its length, and only once', async () => {
  const monitor = mount(NetworkMonitor);
  const steps: [seconds: number, online: boolean][] = [
    [5, false],
    [4, false],
    [8.5, true],
    [40, true],
  ];
  for (const [seconds, now] of steps) {
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    goOnline(now);
    await nextTick();
    expect(monitor.text()).toBe(now ? '' : '网络连接已断开');
  }
  const events = monitor.emitted<[NetworkChangeEvent]>('networkChange')!.flat();
  expect(events.map(({ isConnected, disconnectDuration }) => [isConnected, disconnectDuration])).toEqual([
    [true, 0],
    [false, 0],
    [false, 4],
    [true, 12.5],
    [true, 0],
  ]);
  monitor.unmount();
});

const answer = {
  group_id: 7,
  current_index: 0,
  current_time: 45,
  submit_answer: 'apple',
  ok_status: 1,
  submit_time: 1,
} as const;

/** A game page whose server gives the replies in turn; a reply may be an HTTP status and body, or no reply at all. */
function playing(seconds: number, replies: (readonly [status: number, body: object] | 'no reply')[] = []) {
  const fetch = vi.fn(async () => {
    const reply = replies.shift();
    if (!reply || reply === 'no reply') throw new TypeError('Failed to fetch');
    return new Response(JSON.stringify(reply[1]), { status: reply[0] });
  });
  vi.stubGlobal('fetch', fetch);
  const downtime = ref(seconds);
  const onResent = vi.fn();
  const game = page.run(() => useAnswerSubmit('ajax_submit', { downtime, onResent }))!;
  return { ...game, downtime, onResent, fetch };
}

/** Lets requests come through and answers the questions that they raise. */
async function answerModals(...choices: boolean[]) {
  const texts: string[] = [];
  await vi.advanceTimersByTimeAsync(10);
  for (const choice of choices) {
    texts.push(openModals[0]!.text);
    openModals[0]!.answer(choice);
    await vi.advanceTimersByTimeAsync(10);
  }
  return texts;
}

const taken = [200, { code: 200, msg: '', data: null }] as const;
const busy = [200, { code: 429, msg: '', data: null }] as const;
const refused = [200, { code: 400, msg: '已结束', data: null }] as const;
const broken = [500, { code: 500, msg: '' }] as const;

test.each([
  ['taken at once', [taken], [], true],
  ['busy three times, with patience', [busy, busy, busy, taken], [true, true, true], true],
  ['busy, without patience', [busy], [false], false],
  ['out of reach, then there again', ['no reply' as const, taken], [true], true],
  ['refused', [refused], [], false],
  ['a broken server', [broken], [], false],
])('an answer that is %s', async (_, replies, choices, expected) => {
  const game = playing(45, [...replies]);
  const result = game.submitAnswer(answer);
  expect([game.submitting.value, game.timerPaused.value]).toEqual([true, true]);
  await answerModals(...choices);
  expect(await result).toBe(expected);
  expect(game.fetch).toHaveBeenCalledTimes(replies.length);
  expect([game.submitting.value, game.timerPaused.value]).toEqual([false, !expected]);
});

const event = (isConnected: boolean, disconnectDuration = 0): NetworkChangeEvent => ({
  isConnected,
  disconnectDuration,
  networkType: isConnected ? 'wifi' : 'none',
});

test.each([
  [45, 12.5, 32],
  [45, 40, 15],
  [20, 40, 0],
])('%i seconds left, %f seconds offline: %i go on', (seconds, away, left) => {
  const game = playing(seconds);
  game.onNetworkChange(event(false));
  expect(game.timerPaused.value).toBe(true);
  game.onNetworkChange(event(true, away));
  game.onNetworkChange(event(true, away)); // from Wi-Fi to mobile, which costs nothing
  expect([game.timerPaused.value, game.downtime.value]).toEqual([false, left]);
});

test('an answer that was held back is offered again when the network returns, and moves the game on', async () => {
  const game = playing(45, [taken]);
  online = false;
  game.onNetworkChange(event(false));
  expect(await game.submitAnswer(answer)).toBe(false);
  expect(game.fetch).not.toHaveBeenCalled();

  online = true;
  game.onNetworkChange(event(true, 2));
  expect(await answerModals(true)).toEqual(['网络已恢复，是否重新提交上一题答案？']);
  expect(game.fetch).toHaveBeenCalledOnce();
  await vi.advanceTimersByTimeAsync(1000);
  expect(game.onResent).toHaveBeenCalledOnce();
  expect(game.timerPaused.value).toBe(false);
});

test('a line that dies in the middle of an answer is not called a busy server', async () => {
  const game = playing(45);
  const result = game.submitAnswer(answer);
  online = false;
  expect(await answerModals()).toEqual([]);
  expect([await result, openModals.length]).toEqual([false, 0]);
  expect(toastMessage.value?.text).toBe('网络已断开，请检查网络设置');
});

test('an answer that is still on its way is not offered again', async () => {
  const game = playing(45, [busy]);
  const result = game.submitAnswer(answer);
  game.onNetworkChange(event(false));
  game.onNetworkChange(event(true, 3));
  expect(await answerModals(false)).toEqual(['当前访问人数较多，请稍后重新尝试']);
  expect(await result).toBe(false);
  expect(openModals).toHaveLength(0);
});

test('a lost network is not called a busy server', async () => {
  online = false;
  const call = vi.fn(() => Promise.reject(new TypeError('Failed to fetch')));
  const result = insist(call);
  expect(await answerModals(false)).toEqual(['网络已断开，请检查网络设置']);
  expect(await result).toBe(false);
});

test('a call that a game needs is not repeated after a refusal', async () => {
  const call = vi.fn(async () => ({ code: 402, msg: '比赛已结束' }));
  expect(await insist(call)).toBe(false);
  expect(await insist(call, () => true)).toBe(true);
  expect(call).toHaveBeenCalledTimes(2);
  expect([toastMessage.value?.text, openModals.length]).toEqual(['比赛已结束', 0]);
});
