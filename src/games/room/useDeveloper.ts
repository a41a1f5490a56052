import { reactive, ref } from 'vue';
import { toast } from '@/platform/overlays/toast.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';

const noticeTime = 3000;

/** What developers see of a room, where the game's configuration lets them. */
export function useDeveloper() {
  const { after } = useTimers();
  const isOn = ref(false);
  const notice = ref('');
  const trace = reactive<string[]>([]);
  let clear: Stop | undefined;

  return {
    isOn,
    notice,
    /** The steps of the connection. */
    trace,
    notify(text: string) {
      if (!isOn.value) return;
      notice.value = text;
      clear?.();
      clear = after(noticeTime, () => (notice.value = ''));
    },
    log(step: string, text = '') {
      trace.push(step);
      if (isOn.value) toast(text);
    },
  };
}
