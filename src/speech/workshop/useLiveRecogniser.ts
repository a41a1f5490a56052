import { onScopeDispose, ref } from 'vue';
import type { LiveFrame } from '@contract/records/speech.ts';
import { noMicrophone, recorder } from '@/platform/bridges/recorder.ts';
import { useLink } from '@/platform/link.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onHide } from '@/platform/pages/index.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';
import { liveAddress, type LiveParams } from './liveAddress.ts';

interface Options {
  /** Parameters for the service besides the account. */
  params: LiveParams;
  /** Milliseconds after which a recording ends by itself. */
  duration: number;
  onFrame: (frame: LiveFrame) => void;
}

const troubles = { refused: '未获取录音权限', missing: noMicrophone, failed: '录音失败，请重试！' };

/** Sends the microphone's sound to the service, which returns the text while the user is speaking. */
export function useLiveRecogniser({ params, duration, onFrame }: Options) {
  const { after } = useTimers();
  const isRunning = ref(false);
  let address = '';
  let stopClock: Stop | undefined;

  const link = useLink({
    address: () => address,
    onFrame: (frame) => onFrame(frame as LiveFrame),
    onOpen: () => void record(),
    onLost() {
      if (!isRunning.value) return;
      close();
      toast('连接已断开，请重试');
    },
  });

  async function record() {
    const begun = await recorder.start((samples) => link.send(samples), 'pcm');
    if (!isRunning.value) return recorder.stop();
    if (begun === 'recording') return void (stopClock = after(duration, close));
    close();
    return toast(troubles[begun]);
  }

  /** Has no effect while a recording is running. */
  async function open() {
    if (isRunning.value) return;
    // Browsers allow neither the microphone nor signatures there.
    if (!window.isSecureContext) return toast(noMicrophone);
    isRunning.value = true;
    address = await liveAddress(params);
    if (isRunning.value) link.connect();
  }

  function close() {
    if (!isRunning.value) return;
    isRunning.value = false;
    stopClock?.();
    link.hangUp();
    void recorder.stop();
  }
  onHide(close);
  onScopeDispose(close);

  return { isRunning, open, close };
}
