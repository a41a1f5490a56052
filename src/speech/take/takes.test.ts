import { effectScope, type EffectScope } from 'vue';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { EvaluationRequest } from '@contract/records/assessment.ts';
import { $http } from '@/core/http.ts';
import { recorder, type RecorderStart } from '@/platform/bridges/recorder.ts';
import { hideAllLoading, loadingTitle } from '@/platform/overlays/loading.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { useTakes, type TakeRules } from './useTakes.ts';

// These functions use browser APIs that the fake timers do not control.
vi.mock('@/core/recognition.ts', () => ({ digest: async () => 'digest', takeToBase64: async () => 'take' }));

/** A WebSocket that plays the evaluation service. */
class Service extends EventTarget {
  /**
   * The stub replaces the whole global, so code that compares `readyState` with `WebSocket.OPEN`
   * would get undefined without these two.
   */
  static readonly CONNECTING = 0;
  static readonly OPEN = 1;
  /**
   * In order of creation, so `at(-1)` is the newest connection, also after a reconnect.
   */
  static all: Service[] = [];
  readyState = 0;
  sent: string[] = [];
  constructor() {
    super();
    Service.all.push(this);
  }
  open() {
    // `finish` opens the connection even when a test has already done so; a second `open` event
    // would look like a new connection.
    if (this.readyState === 1) return;
    this.readyState = 1;
    this.dispatchEvent(new Event('open'));
  }
  send(frame: string | Uint8Array) {
    // Logs a text frame by its first key and sound by its size, so that one list shows order and
    // batching.
    this.sent.push(typeof frame === 'string' ? Object.keys(JSON.parse(frame))[0]! : `${frame.length} bytes`);
  }
  say(frame: object) {
    this.dispatchEvent(new MessageEvent('message', { data: JSON.stringify(frame) }));
  }
  /**
   * Fires no event, unlike `break`, so a test can tell a deliberate close from a lost connection.
   */
  close() {
    this.readyState = 3;
  }
  /** The connection breaks. */
  break() {
    this.close();
    this.dispatchEvent(new CloseEvent('close', { code: 1006 }));
  }
}

const request = { coreType: 'en.word.score', refText: 'bee' } as EvaluationRequest;
const verdict = { result: { overall: 88, details: [], text: 'bee' } };
/**
 * The async variant also lets promises settle between timers; `wait(0)` therefore completes
 * pending mocked calls without moving the clock.
 */
const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

let scope: EffectScope;
let microphone: RecorderStart;
let speak: (bytes: number) => void;
let stored: { code: number; msg: string; data: string };
/**
 * Created once for the whole module, so `beforeEach` has to reset its call count and its one-time
 * replies.
 */
const saved = vi.spyOn($http, 'ajax_save_mp3');

/**
 * `useTakes` registers its clean-up with `onScopeDispose`, so it must run inside a scope that the
 * test can stop.
 */
const page = (rules: TakeRules) => scope.run(() => useTakes({ rules, request: () => request }))!;
const told: TakeRules = { wait: 'told' };

/** Starts a take and returns it with its connection. */
async function begin(rules: TakeRules = told) {
  const takes = page(rules);
  takes.press();
  await wait(0);
  // `state` is reactive and stays live after the spread. If the microphone fails there is no
  // connection, and `service` is undefined despite the `!`.
  return { ...takes, service: Service.all.at(-1)! };
}
/** Opens the connection and ends the take after some seconds. */
async function finish({ press, service }: Awaited<ReturnType<typeof begin>>, seconds = 3) {
  service.open();
  await wait(seconds);
  press();
  await wait(0.01);
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('WebSocket', Service);
  scope = effectScope();
  Service.all = [];
  microphone = 'recording';
  stored = { code: 200, msg: '', data: '/take.mp3' };
  toastMessage.value = undefined;
  vi.spyOn(recorder, 'start').mockImplementation(async (onPiece) => {
    // Keeps the callback of the latest recording, so `speak` feeds whichever take started last.
    speak = (bytes) => onPiece(new Uint8Array(bytes));
    return microphone;
  });
  vi.spyOn(recorder, 'stop').mockResolvedValue();
  // Reads `stored` at the time of the upload, so a test can still change the reply while a take is
  // running.
  saved.mockReset().mockImplementation(async () => stored);
});
afterEach(() => {
  // The scope stops while the timers are still fake, so that a running take ends on the same clock
  // it started on.
  scope.stop();
  hideAllLoading();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('all sound is sent in order and in large messages, and the end follows once the take is stored', async () => {
  const take = await begin();
  // Spoken before the connection opens: the four pieces are kept and leave together as 4000 bytes.
  for (let pieces = 0; pieces < 4; pieces++) speak(1000);
  take.service.open();
  await wait(1);
  // 2400 bytes are not sent yet; one more byte makes a message of 2401. The last 300 bytes leave
  // only when the take ends.
  speak(2400);
  speak(1);
  speak(300);
  await finish(take);
  expect(take.service.sent).toEqual(['app', 'tokenId', '4000 bytes', '2401 bytes', '300 bytes', 'cmd']);
  expect(take.state.step).toBe('waiting');

  take.service.say(verdict);
  expect(take.state).toMatchObject({ step: 'rest', address: '/take.mp3', verdict });
});

test('a take ends by itself after a minute', async () => {
  const { state, service } = await begin();
  service.open();
  await wait(59);
  expect(state).toMatchObject({ step: 'recording', secondsLeft: 1 });
  // The extra 10 ms let the stop and the upload settle after the sixtieth second.
  await wait(1.01);
  expect([state.step, service.sent.at(-1)]).toEqual(['waiting', 'cmd']);
});

test('a take that is given up while the microphone opens does not stop the next one', async () => {
  // Only the first start takes a second. The second press gets the default mock and records at
  // once, so the first start resolves in the middle of the second take.
  const opening = new Promise<RecorderStart>((resolve) => setTimeout(resolve, 1000, 'recording'));
  vi.mocked(recorder.start).mockReturnValueOnce(opening);
  const { press, reset, state } = page(told);
  press();
  reset();
  press();
  // Forgets earlier stops, so that the check below sees only what the late first start causes.
  vi.mocked(recorder.stop).mockClear();
  await wait(2);
  expect(state.step).toBe('recording');
  expect(recorder.stop).not.toHaveBeenCalled();
});

test('a double tap leaves no take behind', async () => {
  const take = await begin();
  await finish(take, 0.9);
  expect([take.state.step, take.service.readyState, saved.mock.calls.length]).toEqual(['rest', 3, 0]);
  expect(toastMessage.value).toBeUndefined();
});

test.each<[string, string, Partial<TakeRules>, (take: Awaited<ReturnType<typeof begin>>) => unknown]>([
  ['the connection never opens', '链接失败，请重试！', { tellsAll: true }, ({ service }) => service.break()],
  ['the same happens on other pages', '评测失败，请重试', {}, ({ service }) => service.break()],
  [
    'the connection breaks and does not come back',
    '评测失败，请重试',
    { tellsAll: true },
    async (take) => {
      take.service.open();
      await wait(2);
      take.service.break();
      // Ends the recording during the break. No connection opens in the following 31 seconds, so
      // the take is given up.
      take.press();
      await wait(31);
    },
  ],
  [
    'the service sends no score',
    '评测失败，请重试',
    {},
    async (take) => {
      await finish(take);
      await wait(10);
    },
  ],
  [
    'the service sends an error',
    '评测失败，请重试',
    {},
    async (take) => {
      await finish(take);
      take.service.say({ error: 'no' });
    },
  ],
  [
    'the server refuses the take',
    '没有录到声音',
    {},
    async (take) => {
      // This text is none of the page's own messages, so it can only come from the server's `msg`.
      stored = { code: 400, msg: '没有录到声音', data: '' };
      await finish(take);
    },
  ],
])('when %s, the pupil reads "%s" and can speak again', async (_, text, rules, act) => {
  // `covered` makes the take give up in the end and shows a mask, which must be gone after the
  // failure.
  const take = await begin({ wait: 'covered', ...rules });
  await act(take);
  expect(toastMessage.value?.text).toBe(text);
  expect([take.state.step, take.service.readyState, loadingTitle.value]).toEqual(['rest', 3, undefined]);
  take.press();
  await wait(0);
  expect(take.state.step).toBe('recording');
});

test('a take survives a broken connection', async () => {
  const { service, state, press } = await begin({ wait: 'covered' });
  service.open();
  speak(3000);
  await wait(1);
  service.break();
  expect([state.step, toastMessage.value?.text]).toEqual(['recording', '网络断开了，恢复后自动上传录音']);
  speak(1000);
  await wait(2);
  // The first upload fails as well, yet the address must arrive in the end.
  saved.mockRejectedValueOnce({ errMsg: 'request:fail' });
  press();
  await wait(12);
  expect([state.isBroken, loadingTitle.value], 'the pupil may leave').toEqual([true, undefined]);

  // The newest connection is the one in use after the retries.
  const last = Service.all.at(-1)!;
  expect(state.step).toBe('waiting');
  last.open();
  await wait(0);
  // The new connection gets the whole recording, 3000 bytes from before the break and 1000 from
  // during it.
  expect(last.sent).toEqual(['app', 'tokenId', '4000 bytes', 'cmd']);
  expect([state.isBroken, loadingTitle.value]).toEqual([false, 'AI语音智能评测中...']);
  last.say(verdict);
  expect(state).toMatchObject({ step: 'rest', address: '/take.mp3', verdict });
});

test('without a working microphone no take starts', async () => {
  microphone = 'failed';
  expect((await begin()).state.step).toBe('rest');
  expect(toastMessage.value?.text).toBe('录音失败，请重试！');
  microphone = 'refused';
  expect((await begin()).state).toMatchObject({ step: 'rest', isRefused: true });
  // Neither attempt opened a connection: the microphone has to work first.
  expect(Service.all).toEqual([]);
});

test('during the wait for a score, a tap starts a new take only where allowed, and the old score is ignored', async () => {
  const patient = await begin();
  await finish(patient);
  patient.press();
  expect(patient.state.step).toBe('waiting');

  const free = await begin({ wait: 'free' });
  await finish(free);
  free.press();
  await wait(0);
  expect(free.state.step).toBe('recording');
  // The reply goes to the first take's connection. Starting a take does not clear `verdict`, so it
  // is undefined only if this reply was dropped.
  free.service.say(verdict);
  expect(free.state.verdict).toBeUndefined();
});

test('a score that arrives before its take is stored waits for the address', async () => {
  let store!: (reply: typeof stored) => void;
  // Holds the upload open until the test calls `store`. With `free` the end is sent without
  // waiting for it.
  saved.mockImplementation(() => new Promise((resolve) => (store = resolve)));
  const take = await begin({ wait: 'free' });
  await finish(take);
  expect(take.service.sent.at(-1)).toBe('cmd');
  take.service.say(verdict);
  expect(take.state).toMatchObject({ verdict, address: '' });
  store(stored);
  await wait(0);
  expect(take.state.address).toBe('/take.mp3');
});
