import { onScopeDispose, reactive } from 'vue';
import { recognise } from '@/core/recognition.ts';
import { recorder } from '@/platform/bridges/recorder.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';
import { brokenLine, longestBreak, longestTake, retryAfter, type TakeStep } from './take.ts';

interface Options {
  /** Milliseconds. A shorter take is an accidental double tap. */
  shortest: number;
  /** Stops all sounds of the page, which the microphone would record. */
  hush?: () => void;
  /** Gets every take, also one that is too short to be recognised. */
  onTake?: (take: Uint8Array[]) => void;
  /**
   * Gets the recognised text. The pupil waits until the returned promise resolves, or cancels; then `isWanted` returns
   * false.
   */
  onText: (text: string, isWanted: () => boolean) => unknown;
}

/** Turns the pupil's speech into text, one take at a time. After a cancel, no callback follows for that take. */
export function useDictation({ shortest, hush, onTake, onText }: Options) {
  const { after, every } = useTimers();
  recorder.prepare();
  const state = reactive({
    step: 'rest' as TakeStep,
    secondsLeft: longestTake,
    /** The user has refused access to the microphone. */
    isRefused: false,
  });
  let take: { pieces: Uint8Array[]; startedAt: number } | undefined;
  let stopClock: Stop | undefined;

  function cancel() {
    if (take) void recorder.stop();
    take = undefined;
    stopClock?.();
    Object.assign(state, { step: 'rest', secondsLeft: longestTake });
  }
  onScopeDispose(cancel);

  async function start() {
    const own = (take = { pieces: [] as Uint8Array[], startedAt: 0 });
    state.step = 'opening';
    hush?.();
    const begun = await recorder.start((piece) => own.pieces.push(piece));
    if (take !== own) return;
    if (begun !== 'recording') {
      cancel();
      if (begun === 'refused') state.isRefused = true;
      else toast('录音失败，请重试！');
      return;
    }
    own.startedAt = Date.now();
    state.step = 'recording';
    stopClock = every(1000, () => --state.secondsLeft || void stop());
  }

  async function stop() {
    const own = take;
    if (!own || state.step !== 'recording') return;
    const isShort = Date.now() - own.startedAt < shortest;
    stopClock?.();
    state.step = 'waiting';
    await recorder.stop();
    if (take !== own) return;
    if (own.pieces.length > 0) onTake?.(own.pieces);
    if (isShort) {
      cancel();
      toast('录音时长太短', { icon: 'error' });
      return;
    }
    const text = await understand(own);
    if (take !== own) return;
    if (text) await onText(text, () => take === own);
    else toast(text === undefined ? '识别失败，请重试' : '没有听清，请再说一次');
    if (take === own) cancel();
  }

  /** Recognises a take. While the connection is broken it retries, so that the pupil does not have to speak again. */
  async function understand(own: NonNullable<typeof take>, until = 0): Promise<string | undefined> {
    try {
      return (await recognise(own.pieces, '16k_zh-PY'))?.trim();
    } catch {
      if (take !== own || (until && Date.now() > until)) return undefined;
      if (!until) toast(brokenLine, { duration: 4000 });
      await new Promise<void>((resolve) => after(retryAfter, resolve));
      return understand(own, until || Date.now() + longestBreak);
    }
  }

  return {
    state,
    /** For a tap on the record button or the space bar. */
    press: () => void (state.step === 'recording' ? stop() : state.step === 'rest' && start()),
    cancel,
  };
}
