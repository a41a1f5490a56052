import { isOnline, useNetworkChange } from '@/platform/network.ts';
import { onShow, usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';

/** Milliseconds to wait after the network is back, because the first requests often still fail. */
const settling = 1000;

/** Repeats a failed action when the network is back or the page shows again. */
export function useSecondChance(hasFailed: () => boolean, again: () => unknown) {
  const { visible } = usePage();
  const { after } = useTimers();
  const tryAgain = () => void (visible.value && hasFailed() && again());
  onShow(tryAgain);
  useNetworkChange(() => isOnline() && after(settling, tryAgain));
}
