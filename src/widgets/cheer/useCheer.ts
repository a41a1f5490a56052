import { ref } from 'vue';
import { useTimers, type Stop } from '@/platform/timers.ts';

/** The kind of picture that shows over the page. */
export type Cheer = 'perfect' | 'keepUp';

/** In milliseconds. The picture must be gone when the next question opens. */
const shownFor = 1500;

/** Shows for a moment whether an answer was right. */
export function useCheer() {
  const { after } = useTimers();
  const cheer = ref<Cheer>();
  let callOff: Stop | undefined;
  return {
    cheer,
    show(isRight: boolean) {
      callOff?.();
      cheer.value = isRight ? 'perfect' : 'keepUp';
      callOff = after(shownFor, () => (cheer.value = undefined));
    },
  };
}
