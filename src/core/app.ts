import { watch } from 'vue';
import { keepAwake, measureDeviceType } from '@/platform/device.ts';
import { hideAllLoading } from '@/platform/overlays/loading.ts';
import { isOnline, networkType, watchNetwork } from '@/platform/network.ts';
import { $eventBus } from './events.ts';
import { storage } from '@/platform/storage.ts';
import { useUserStore } from './store.ts';
import { stored } from './stored.ts';

/** After the network returns, replies to requests that were lost with it no longer come. */
const lostReplyDelay = 2000;

function onNetworkChange(type: string) {
  const isConnected = type !== 'none';
  stored.set('networkStatus', isConnected); // before the event: listeners read it from there
  if (isConnected) setTimeout(hideAllLoading, lostReplyDelay);
  $eventBus.emit('network_event');
}

/** The app's own life: what it notes about the device, and what it watches while it is in the foreground. */
export function startApp() {
  keepAwake();
  stored.set('deviceType', measureDeviceType());
  stored.set('networkStatus', true);
  storage.follow(['TOKEN_QM', 'TOKEN_EN', 'USER_INFO']); // a browser has one user, however many tabs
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
    // Whoever hears that the network is gone leaves for the phone's settings, and comes back with it.
    if (!hidden && isOnline() !== stored.get('networkStatus')) onNetworkChange(networkType());
  };
  document.addEventListener('visibilitychange', onVisibility);
  onVisibility();
}
