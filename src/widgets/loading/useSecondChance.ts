import { onScopeDispose } from 'vue';
import { isOnline, useNetworkChange } from '@/platform/network.ts';
import { onShow, usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';

/** Milliseconds to wait after the network is back, because the first requests often still fail. */
const settling = 1000;

const chances = new Set<() => void>();

/** Repeats all failed actions of the visible page. */
export const tryAllAgain = () => chances.forEach((tryAgain) => tryAgain());

/** Repeats a failed action when the network is back, when the page shows again, or when the pupil taps "重试" on the page. */
export function useSecondChance(hasFailed: () => boolean, again: () => unknown) {
  const { visible } = usePage();
  const { after } = useTimers();
  const tryAgain = () => void (visible.value && hasFailed() && again());
  chances.add(tryAgain);
  onScopeDispose(() => chances.delete(tryAgain));
  onShow(tryAgain);
  useNetworkChange(() => isOnline() && after(settling, tryAgain));
}
