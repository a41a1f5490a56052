import { ref } from 'vue';
import { useEventListener } from '@vueuse/core';

export type Platform = 'ios' | 'android' | 'web';
export type DeviceType = 'pad' | 'phone';

/**
 * iPads ask for desktop pages by default and call themselves Macs; only their touch screen shows that they are
 * iPads.
 */
function platformOf({ userAgent, maxTouchPoints }: Navigator): Platform {
  if (/iPhone|iPad|iPod/.test(userAgent) || (/Macintosh/.test(userAgent) && maxTouchPoints > 1)) return 'ios';
  return /Android/i.test(userAgent) ? 'android' : 'web';
}

/** The operating system, for the few texts that depend on it. It is read again at each use. */
export const platform = {
  get current() {
    return platformOf(navigator);
  },
  get isIOS() {
    return platform.current === 'ios';
  },
  get isAndroid() {
    return platform.current === 'android';
  },
};

/** The app was installed as a package and does not run in a browser. */
export const isPhoneApp = () => 'Capacitor' in window;

/** A phone in landscape is still a phone, so the shorter side of the screen decides. */
export const measureDeviceType = (): DeviceType =>
  Math.min(screen.width, screen.height) > 600 && devicePixelRatio < 3 ? 'pad' : 'phone';

/**
 * Whether a phone is in landscape in a browser. Installed apps lock the orientation, and tablets have room for
 * all pages. The size of the window does not show it: with an open keyboard, the window of an upright phone is
 * wider than high.
 */
export function useLyingPhone() {
  const isLying = () =>
    platform.current !== 'web' &&
    !isPhoneApp() &&
    measureDeviceType() === 'phone' &&
    // iPhones have `screen.orientation` since iOS 16.4.
    (screen.orientation?.type.startsWith('landscape') ?? Math.abs(Number(window.orientation)) === 90);
  const lies = ref(isLying());
  useEventListener(screen.orientation ?? window, ['change', 'orientationchange'], () => {
    lies.value = isLying();
  });
  return lies;
}

/** Keeps the screen on while the app is in the foreground, where the system allows it. */
export function keepAwake() {
  const hold = () => {
    if (document.visibilityState === 'visible')
      void navigator.wakeLock?.request('screen').catch(() => undefined);
  };
  hold();
  document.addEventListener('visibilitychange', hold);
}
