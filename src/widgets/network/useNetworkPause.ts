import { readonly, ref, type Ref } from 'vue';
import { platform } from '@/platform/device.ts';
import { toast } from '@/platform/overlays/toast.ts';
import type { NetworkChangeEvent } from './NetworkMonitor.vue';

/** The most seconds that a player can lose to one network failure. */
export const longestCharge = 30;

/**
 * Stops a page's countdown while there is no network: the page's tick does nothing while `paused` is true. When
 * the network is back, the time away is subtracted, so that a player gains no time by going offline.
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
    } // otherwise the device only changed from one network to another
  }

  return { paused: readonly(paused), onNetworkChange };
}
