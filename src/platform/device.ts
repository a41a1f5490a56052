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

/** Keeps the screen on while the app is in the foreground, where the system allows it. */
export function keepAwake() {
  const hold = () => {
    if (document.visibilityState === 'visible')
      void navigator.wakeLock?.request('screen').catch(() => undefined);
  };
  hold();
  document.addEventListener('visibilitychange', hold);
}
