import { ref } from 'vue';
import { useTimers, type Stop } from '@/platform/timers.ts';

/** A picture over the whole page: well done, or try again. */
export type Cheer = 'perfect' | 'keepUp';

/** Until the next question opens, which it must not hide. */
const shownFor = 1500;

/** Shows for a moment how an answer was. */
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
