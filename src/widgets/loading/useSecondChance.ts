import { isOnline, useNetworkChange } from '@/platform/network.ts';
import { onShow, usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';

/** A network that is back needs a moment before anything comes through. */
const settling = 1000;

/** Does again what has failed, as soon as there is hope: when the network is back, or the page shows again. */
export function useSecondChance(hasFailed: () => boolean, again: () => unknown) {
  const { visible } = usePage();
  const { after } = useTimers();
  const tryAgain = () => void (visible.value && hasFailed() && again());
  onShow(tryAgain);
  useNetworkChange(() => isOnline() && after(settling, tryAgain));
}
