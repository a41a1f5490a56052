import { reactive } from 'vue';
import { toast } from '@/platform/overlays/toast.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';

const noticeTime = 3000;

/** Shows developers the details of a room, if the configuration of the game allows it. */
export function useDeveloper() {
  const { after } = useTimers();
  let clear: Stop | undefined;

  const developer = reactive({
    isOn: false,
    notice: '',
    /** The steps of the connection. */
    trace: [] as string[],
    notify(text: string) {
      if (!developer.isOn) return;
      developer.notice = text;
      clear?.();
      clear = after(noticeTime, () => (developer.notice = ''));
    },
    log(step: string, text = '') {
      developer.trace.push(step);
      if (developer.isOn) toast(text);
    },
  });
  return developer;
}
