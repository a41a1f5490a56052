import { readonly, ref, type Ref } from 'vue';
import { platform } from '@/platform/device.ts';
import { toast } from '@/platform/overlays/toast.ts';
import type { NetworkChangeEvent } from './NetworkMonitor.vue';

/** Nobody loses more than this to a bad network … */
export const longestCharge = 30;

/**
 * Stops a page's countdown while the network is away: its tick does nothing while `paused` is true. … but the time
 * away counts, or pulling the plug would buy time to think.
 */
export function useNetworkPause(downtime: Ref<number>, onReturn?: () => void) {
  const paused = ref(false);

  function onNetworkChange({ isConnected, disconnectDuration }: NetworkChangeEvent) {
    const wasPaused = paused.value;
    paused.value = !isConnected;
    if (!isConnected) {
      if (!wasPaused && !platform.isIOS) toast('网络已断开,答题已暂停');
    } else if (wasPaused) {
      downtime.value = Math.floor(Math.max(0, downtime.value - Math.min(disconnectDuration, longestCharge)));
      onReturn?.();
    } // else it only went from one network to another
  }

  return { paused: readonly(paused), onNetworkChange };
}
