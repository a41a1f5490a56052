import { readonly, ref } from 'vue';
import { useTimers, type Stop } from '@/platform/timers.ts';

/**
 * Disables a button for some seconds. `left` counts them down to 0 for its label. It is computed from the clock
 * and not from the number of ticks, because a phone may sleep meanwhile.
 */
export function useHold(seconds: number) {
  const left = ref(0);
  const { every } = useTimers();
  let stop: Stop | undefined;

  function start() {
    const end = Date.now() + seconds * 1000;
    stop?.();
    left.value = seconds;
    stop = every(1000, () => {
      left.value = Math.max(0, Math.round((end - Date.now()) / 1000));
      if (left.value === 0) stop?.();
    });
  }

  function release() {
    stop?.();
    left.value = 0;
  }

  return { left: readonly(left), start, release, stop: () => stop?.() };
}
