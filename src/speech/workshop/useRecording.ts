import { onScopeDispose } from 'vue';
import { noMicrophone, recorder } from '@/platform/bridges/recorder.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onHide } from '@/platform/pages/index.ts';

/** Records between `start` and `stop`; `onTake` gets the recording. */
export function useRecording(onTake: (take: Uint8Array[]) => void) {
  let take: Uint8Array[] | undefined;

  async function start() {
    if (take) return false;
    const own: Uint8Array[] = (take = []);
    const begun = await recorder.start((piece) => own.push(piece));
    if (begun === 'recording') return true;
    take = undefined;
    toast(begun === 'missing' ? noMicrophone : '录音失败，请重试！');
    return false;
  }

  async function stop() {
    const own = take;
    take = undefined;
    await recorder.stop();
    if (own?.length) onTake(own);
  }

  function drop() {
    take = undefined;
    void recorder.stop();
  }
  onHide(drop);
  onScopeDispose(drop);
  return { start, stop };
}
