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

test('a network failure is reported with its duration, and only once', async () => {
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

/** A game page whose server sends these responses in turn: a status and a body, or no response. */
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

/** Waits for the responses, and answers the questions that the page then asks. */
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
  ['accepted at once', [taken], [], true],
  ['busy three times, and the player repeats it', [busy, busy, busy, taken], [true, true, true], true],
  ['busy, and the player cancels', [busy], [false], false],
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
])('with %i seconds left and %f seconds offline, the game continues with %i', (seconds, away, left) => {
  const game = playing(seconds);
  game.onNetworkChange(event(false));
  expect(game.timerPaused.value).toBe(true);
  game.onNetworkChange(event(true, away));
  game.onNetworkChange(event(true, away)); // from Wi-Fi to mobile, which costs no time
  expect([game.timerPaused.value, game.downtime.value]).toEqual([false, left]);
});

test('when the network returns, the player can send a pending answer again, and the game continues', async () => {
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

test('the question about a pending answer closes when the end of the time sends this answer', async () => {
  const game = playing(5, [taken]);
  online = false;
  game.onNetworkChange(event(false));
  await game.submitAnswer(answer);
  online = true;
  game.onNetworkChange(event(true, 20));
  expect([game.downtime.value, openModals.length]).toEqual([0, 1]);
  expect(await game.submitAnswer({ ...answer })).toBe(true);
  expect(openModals).toHaveLength(0);
  await vi.advanceTimersByTimeAsync(1000);
  expect(game.fetch).toHaveBeenCalledOnce();
  expect(game.onResent).not.toHaveBeenCalled();
});

test('a connection that breaks during an answer is not reported as a busy server', async () => {
  const game = playing(45);
  const result = game.submitAnswer(answer);
  online = false;
  expect(await answerModals()).toEqual([]);
  expect([await result, openModals.length]).toEqual([false, 0]);
  expect(toastMessage.value?.text).toBe('网络已断开，请检查网络设置');
});

test('while an answer is being sent, the player is not asked to send it again', async () => {
  const game = playing(45, [busy]);
  const result = game.submitAnswer(answer);
  game.onNetworkChange(event(false));
  game.onNetworkChange(event(true, 3));
  expect(await answerModals(false)).toEqual(['当前访问人数较多，请稍后重新尝试']);
  expect(await result).toBe(false);
  expect(openModals).toHaveLength(0);
});

test('a lost network is not reported as a busy server', async () => {
  online = false;
  const call = vi.fn(() => Promise.reject(new TypeError('Failed to fetch')));
  const result = insist(call);
  expect(await answerModals(false)).toEqual(['网络已断开，请检查网络设置']);
  expect(await result).toBe(false);
});

test('a call that the server refuses is not repeated', async () => {
  const call = vi.fn(async () => ({ code: 402, msg: '比赛已结束' }));
  expect(await insist(call)).toBe(false);
  expect(await insist(call, () => true)).toBe(true);
  expect(call).toHaveBeenCalledTimes(2);
  expect([toastMessage.value?.text, openModals.length]).toEqual(['比赛已结束', 0]);
});
