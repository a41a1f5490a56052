import { onScopeDispose, reactive } from 'vue';
import { takeToText } from '@/core/recognition.ts';
import { noMicrophone, recorder } from '@/platform/bridges/recorder.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';

const shortest = 1000;

/** How a game records spoken commands. */
export interface ListeningStyle {
  /** The longest recording, in seconds. */
  longest: number;
  /** Milliseconds between two recordings. */
  rest: number;
  /** The message for a player who starts again too soon. */
  tooSoon: string;
  /** The message when nothing could be recorded. */
  failure: string;
  /** Shows a toast at the start and at the end, where no button shows that the microphone is on. */
  announces?: true;
}
export const usualListening: ListeningStyle = {
  longest: 60,
  rest: 500,
  tooSoon: '\u200c操作频繁，\u200c请稍后再试~',
  failure: '请重试',
};
/** For most games with a buzz button. They record only after a key is pressed. */
export const keyListening: ListeningStyle = {
  longest: 600,
  rest: 2000,
  tooSoon: '操作频繁，\u200c请稍后再试~',
  failure: '识别失败，请重试',
  announces: true,
};
/** Some of these games say how long to wait. */
export const patientListening: ListeningStyle = { ...keyListening, tooSoon: '请过两秒后再试~' };

interface Options {
  style: () => ListeningStyle;
  /** Called when the player is about to speak, so that all other sounds stop. */
  onStart: () => void;
  /** Called once after every start. The text is empty if the recording was too short, not understood or not allowed. */
  onHeard: (text: string) => void;
}

/** Lets players say what they want instead of tapping it. */
export function useVoiceCommands({ style, onStart, onHeard }: Options) {
  const { every } = useTimers();
  recorder.prepare();
  let pieces: Uint8Array[] = [];
  /** The time since which the microphone is on. */
  let startedAt = Infinity;
  let stoppedAt = -Infinity;
  let stopCounting: Stop | undefined;

  const listening = reactive({
    isOn: false,
    secondsLeft: 0,
    /** True after the player has refused the microphone. The page then explains how to allow it. */
    isRefused: false,
    toggle: () => (listening.isOn ? stop() : start()),
    stop: () => (listening.isOn ? stop() : undefined),
  });

  async function start() {
    const { longest, rest, tooSoon, announces } = style();
    if (Date.now() - stoppedAt <= rest) {
      stoppedAt = Date.now();
      return toast(tooSoon, announces && { icon: 'error' });
    }
    startedAt = Infinity;
    Object.assign(listening, { isOn: true, secondsLeft: longest });
    onStart();
    const take: Uint8Array[] = (pieces = []);
    const outcome = await recorder.start((piece) => take.push(piece));
    if (!listening.isOn || take !== pieces) return undefined; // the player has stopped it already
    if (outcome === 'recording') {
      startedAt = Date.now();
      stopCounting = every(1000, () => --listening.secondsLeft || stop());
      return announces && toast('开始识别');
    }
    if (outcome === 'refused') listening.isRefused = true;
    else toast(outcome === 'missing' ? noMicrophone : style().failure, { icon: 'error' });
    end();
    return onHeard('');
  }

  function end() {
    stopCounting?.();
    stoppedAt = Date.now();
    listening.isOn = false;
  }

  async function stop() {
    end();
    const take = pieces;
    const isShort = Date.now() - startedAt < shortest;
    await recorder.stop();
    if (isShort) toast('录音时长太短', { icon: 'error' });
    else if (style().announces) toast('识别结束');
    onHeard(isShort || take.length === 0 ? '' : await takeToText(take));
  }

  onScopeDispose(() => void recorder.stop());

  return listening;
}

export type VoiceCommands = ReturnType<typeof useVoiceCommands>;
