import { effectScope } from 'vue';
import type {
  EvaluationAuthMessage,
  EvaluationRequest,
  EvaluationResult,
  EvaluationStartMessage,
  EvaluationStopMessage,
} from '@contract/records/assessment.ts';
import { $http, isOutOfReach, quietly, troubleText } from '@/core/http.ts';
import { digest, takeToBase64 } from '@/core/recognition.ts';
import { $config } from '@/core/settings.ts';
import { recorder } from '@/platform/bridges/recorder.ts';
import { useLink } from '@/platform/link.ts';
import { serverTime } from '@/platform/request.ts';
import { useTimers } from '@/platform/timers.ts';

/** Seconds after which a take ends by itself. */
export const longestTake = 60;
/** Milliseconds. A shorter take is an accidental double tap. */
const shortestTake = 1000;
/** Sound is sent in messages of more than this many bytes. */
const run = 2400;
/** Milliseconds to wait for a score after the end of a take. */
const patience = 10_000;
/** Milliseconds that a recording waits for a broken connection. */
export const longestBreak = 30_000;
/** Milliseconds between attempts to reconnect. */
export const retryAfter = 2000;
export const brokenLine = '网络断开了，恢复后自动上传录音';

/** The state of a page with a record button. While it is `opening`, the microphone is not on yet. */
export type TakeStep = 'rest' | 'opening' | 'recording' | 'waiting';

/** Failures that the pupil has not been told about yet. */
export type Trouble = 'refused' | 'missing' | 'record' | 'connect' | 'sign' | 'request' | 'stop' | 'judge';

export interface TakeEvents {
  /** The microphone is on. */
  onStart: () => void;
  onSecond: (left: number) => void;
  /** The pupil has finished, and the score is awaited. */
  onStop: () => void;
  onVerdict: (verdict: EvaluationResult) => void;
  /** The connection is broken. The recording stays on the device until the connection is back. */
  onBreak: () => void;
  onMend: () => void;
  /** The take is stored at this address. */
  onStored: (address: string) => void;
  /** The take has ended without a score. */
  onFail: (trouble?: Trouble, message?: string) => void;
}

interface Rules {
  /** The service may score the take before it is stored. */
  storesLater?: boolean;
  /** The take fails if no score has arrived after ten seconds. */
  givesUp: boolean;
}

/**
 * One recording of one answer, scored while the pupil is still speaking. `end` stops the recorder, the connection and
 * all timers, and no event follows. After a reconnect, the new connection gets the whole recording from the start.
 */
export function startTake(request: EvaluationRequest, { storesLater, givesUp }: Rules, events: TakeEvents) {
  const scope = effectScope(true);
  const whole: Uint8Array[] = [];
  let waiting: Uint8Array[] = [];
  let startedAt = 0;
  /** The service has the login and the expected text. Until then, sound is held back. */
  let isIntroduced = false;
  let isSpoken = false;
  /** The recorder has delivered all pieces. */
  let isWhole = false;
  let isJudged = false;
  let isStored = false;
  /** The service has been told that the recording is complete. */
  let isFinished = false;
  let isBroken = false;

  function end() {
    if (!scope.active) return;
    scope.stop();
    void recorder.stop();
  }
  function fail(trouble?: Trouble, message?: string) {
    if (!scope.active) return;
    end();
    events.onFail(trouble, message);
  }

  async function introduce() {
    const { aievalAppKey, aievalSecretKey, evaluation } = $config;
    const timestamp = String(serverTime());
    const sig = await digest(aievalAppKey + timestamp + aievalSecretKey);
    const app = {
      applicationId: aievalAppKey,
      sig,
      alg: 'sha256',
      timestamp,
      userId: evaluation.user,
    } as const;
    const lose = (trouble: Trouble) => isBroken || fail(trouble); // after another break, a new attempt follows
    if (!link.send({ app } satisfies EvaluationAuthMessage)) return lose('sign');
    const audio = { sampleBytes: 2, channel: 1, sampleRate: '16000', audioType: 'mp3' } as const;
    const start: EvaluationStartMessage = { tokenId: evaluation.token, request, audio };
    if (!link.send(start)) return lose('request');
    isIntroduced = true;
    waiting = [...whole];
    isFinished = false;
    mend();
    return send();
  }

  /**
   * Limits the wait for a score. If the take is not even stored by then, the connection is at fault, and the take waits
   * for it.
   */
  function watch() {
    stopPatience?.();
    if (!isWhole || !(isBroken || givesUp)) return;
    const giveUp = () => (isStored || isBroken ? fail('judge') : wait());
    stopPatience = after(isBroken ? longestBreak : patience, giveUp);
  }

  function wait() {
    if (isBroken) return;
    isBroken = true;
    watch();
    events.onBreak();
  }
  function mend() {
    if (!isBroken) return;
    isBroken = false;
    watch();
    events.onMend();
  }

  /** Sends the waiting pieces once they are large enough, and the end of the recording once the service may have it. */
  function send() {
    if (!isIntroduced) return undefined;
    const size = waiting.reduce((sum, piece) => sum + piece.length, 0);
    if (size > run || (isSpoken && size > 0)) {
      const bytes = new Uint8Array(size);
      let at = 0;
      for (const piece of waiting) {
        bytes.set(piece, at);
        at += piece.length;
      }
      waiting = [];
      link.send(bytes);
    }
    if (!isWhole || isFinished || !(isStored || storesLater)) return undefined;
    isFinished = true;
    return link.send({ cmd: 'stop' } satisfies EvaluationStopMessage) || fail('stop');
  }

  const { link, after, every } = scope.run(() => ({
    ...useTimers(),
    link: useLink({
      address: () => `${$config.evaluation.address}?e=0&t=0&version=2`,
      onOpen: () => void introduce(),
      retryAfter,
      onLost() {
        if (!isIntroduced && !isBroken) return fail('connect');
        isIntroduced = false;
        return wait();
      },
      onFrame(frame) {
        const verdict = frame as EvaluationResult;
        if (typeof verdict.result?.overall !== 'number') return fail('judge');
        isJudged = true;
        link.hangUp();
        stopPatience?.();
        events.onVerdict(verdict);
        return isStored && end();
      },
    }),
  }))!;
  let stopPatience: (() => void) | undefined;
  let stopClock: (() => void) | undefined;

  async function record() {
    const begun = await recorder.start((piece) => {
      if (!scope.active) return;
      whole.push(piece);
      waiting.push(piece);
      send();
    });
    if (!scope.active) return undefined; // `end` has stopped this recording, and another one may be running
    if (begun !== 'recording') return fail(begun === 'failed' ? 'record' : begun);
    startedAt = Date.now();
    link.connect();
    let left = longestTake;
    stopClock = every(1000, () => {
      events.onSecond(--left);
      if (left === 0) void stop();
    });
    return events.onStart();
  }

  async function stop() {
    if (!startedAt || isSpoken) return;
    isSpoken = true;
    stopClock?.();
    const isTooShort = Date.now() - startedAt < shortestTake;
    if (isTooShort) return fail();
    events.onStop();
    await recorder.stop();
    if (!scope.active) return;
    isWhole = true;
    watch();
    send();
    await store();
  }

  async function store() {
    const base64 = await takeToBase64(whole);
    const request = quietly(() => $http.ajax_save_mp3({ base64 }));
    const saved = await request.catch((failure) => {
      if (!scope.active || !isOutOfReach(failure)) return undefined;
      // The socket may not have noticed yet that the connection is broken.
      if (!isJudged) renew();
      wait();
      after(retryAfter, () => void store());
      return 'later';
    });
    if (!scope.active || saved === 'later') return undefined;
    if (saved?.code !== 200) return fail(undefined, saved?.msg ?? troubleText);
    isStored = true;
    events.onStored(saved.data);
    if (isIntroduced) mend();
    return isJudged ? end() : send();
  }

  function renew() {
    link.hangUp();
    isIntroduced = false;
    after(retryAfter, link.connect);
  }

  void record();
  return { stop, end };
}
