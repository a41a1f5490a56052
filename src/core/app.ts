import { watch } from 'vue';
import { keepAwake, measureDeviceType } from '@/platform/device.ts';
import { hideAllLoading } from '@/platform/overlays/loading.ts';
import { isOnline, networkType, watchNetwork } from '@/platform/network.ts';
import { $eventBus } from './events.ts';
import { storage } from '@/platform/storage.ts';
import { useUserStore } from './store.ts';
import { stored } from './stored.ts';

/**
 * Milliseconds after the network is back. Requests that were lost with the network get no response after this
 * time.
 */
const lostReplyDelay = 2000;

function onNetworkChange(type: string) {
  const isConnected = type !== 'none';
  stored.set('networkStatus', isConnected); // set before the event, because its listeners read it
  if (isConnected) setTimeout(hideAllLoading, lostReplyDelay);
  $eventBus.emit('network_event');
}

/** Stores facts about the device, and watches the network while the app is in the foreground. */
export function startApp() {
  keepAwake();
  stored.set('deviceType', measureDeviceType());
  stored.set('networkStatus', true);
  storage.follow(['TOKEN_QM', 'TOKEN_EN', 'USER_INFO']); // all tabs of a browser have the same user
  watch(
    () => stored.get('USER_INFO')?.username ?? '',
    (username) => (useUserStore().username = username),
  );

  let stopWatching: (() => void) | undefined;
  const onVisibility = () => {
    const hidden = document.visibilityState === 'hidden';
    stored.set('appEnterBackground', hidden);
    stopWatching?.();
    stopWatching = hidden ? undefined : watchNetwork(onNetworkChange);
    // The user may have changed the network in the phone's settings while the app was in the background.
    if (!hidden && isOnline() !== stored.get('networkStatus')) onNetworkChange(networkType());
  };
  document.addEventListener('visibilitychange', onVisibility);
  onVisibility();
}
