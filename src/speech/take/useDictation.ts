import { onScopeDispose, reactive } from 'vue';
import { recognise } from '@/core/recognition.ts';
import { recorder } from '@/platform/bridges/recorder.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';
import { brokenLine, longestBreak, longestTake, retryAfter } from './take.ts';

interface Options {
  /** Milliseconds: whoever taps the button twice has said nothing. */
  shortest: number;
  /** All sounds of the page: they would be understood as the pupil's voice. */
  hush?: () => void;
  /** What else is to be done with a take, be it ever so short. */
  onTake?: (take: Uint8Array[]) => void;
  /** What was said. The pupil waits until this is done, or until he does not want it any more. */
  onText: (text: string, isWanted: () => boolean) => unknown;
}

/** What a pupil says aloud, as text: one take after the other. Nothing is heard of a take that he has cancelled. */
export function useDictation({ shortest, hush, onTake, onText }: Options) {
  const { after, every } = useTimers();
  const state = reactive({
    step: 'rest' as 'rest' | 'opening' | 'recording' | 'waiting',
    secondsLeft: longestTake,
    /** The pupil keeps the microphone to himself. */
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

  /** What was said. While the line is down it is asked for again and again: nobody has to speak twice for that. */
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
    /** The record button, or the space bar. */
    press: () => void (state.step === 'recording' ? stop() : state.step === 'rest' && start()),
    cancel,
  };
}
