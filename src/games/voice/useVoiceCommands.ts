import { onScopeDispose, reactive } from 'vue';
import { takeToText } from '@/core/recognition.ts';
import { fnCheckResultOnlyTips, type Hint } from '@/core/util/index.ts';
import { recorder } from '@/platform/bridges/recorder.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';

const longest = 60;
const shortest = 1000;
const rest = 500;

interface Options {
  /** The player is about to speak: everything else falls silent. */
  onStart: () => void;
  onHint: (hint: Hint) => void;
  notify: (text: string) => void;
}

/** Players may ask for a hint aloud instead of tapping its button. */
export function useVoiceCommands({ onStart, onHint, notify }: Options) {
  const { every } = useTimers();
  let pieces: Uint8Array[] = [];
  let startedAt = 0;
  let stoppedAt = -Infinity;
  let stopCounting: Stop | undefined;

  const listening = reactive({
    isOn: false,
    secondsLeft: longest,
    /** The player has refused the microphone and should hear how to change his mind. */
    isRefused: false,
    toggle: () => (listening.isOn ? stop() : start()),
    stop: () => (listening.isOn ? stop() : undefined),
  });

  async function start() {
    if (Date.now() - stoppedAt <= rest) {
      stoppedAt = Date.now();
      return toast('\u200c操作频繁，\u200c请稍后再试~');
    }
    startedAt = Date.now();
    Object.assign(listening, { isOn: true, secondsLeft: longest });
    onStart();
    stopCounting = every(1000, () => --listening.secondsLeft || stop());
    const take: Uint8Array[] = (pieces = []);
    if ((await recorder.start((piece) => take.push(piece.slice()))) !== 'refused') return undefined;
    end();
    listening.isRefused = true;
    return undefined;
  }

  function end() {
    stopCounting?.();
    stoppedAt = Date.now();
    listening.isOn = false;
  }

  async function stop() {
    end();
    const take = pieces;
    await recorder.stop();
    if (Date.now() - startedAt < shortest) return toast('录音时长太短', { icon: 'error' });
    if (take.length === 0) return undefined;
    const text = await takeToText(take);
    const hint = fnCheckResultOnlyTips(text);
    notify(`识:${text}=${hint}`);
    if (hint && hint !== '未匹配') onHint(hint);
    return undefined;
  }

  onScopeDispose(() => void recorder.stop());

  return listening;
}

export type VoiceCommands = ReturnType<typeof useVoiceCommands>;
