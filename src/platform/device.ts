import { ref } from 'vue';
import { useEventListener } from '@vueuse/core';

export type Platform = 'ios' | 'android' | 'web';
export type DeviceType = 'pad' | 'phone';

/** iPads ask for desktop pages by default and call themselves Macs; only their touch screen gives them away. */
function platformOf({ userAgent, maxTouchPoints }: Navigator): Platform {
  if (/iPhone|iPad|iPod/.test(userAgent) || (/Macintosh/.test(userAgent) && maxTouchPoints > 1)) return 'ios';
  return /Android/i.test(userAgent) ? 'android' : 'web';
}

/** The operating system, read afresh each time, for the few places that word things by it. */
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

/** The app was installed as a package and runs in its shell, not in a browser. */
export const isPhoneApp = () => 'Capacitor' in window;

/** A phone turned on its side is still a phone, so the shorter side of the screen decides. */
export const measureDeviceType = (): DeviceType =>
  Math.min(screen.width, screen.height) > 600 && devicePixelRatio < 3 ? 'pad' : 'phone';

/**
 * Whether a phone lies on its side in a browser. Packages lock their screen, and tablets have room for all pages. The size
 * of the window does not tell it: a keyboard leaves an upright phone a window that is wider than high.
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
