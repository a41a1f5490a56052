import { isPhoneApp } from '../device.ts';

/** What only the operating system can do for an app. */
export interface System {
  quit(): void;
  /** Shows a web address outside the app. False when the system did not take it. */
  openInBrowser(address: string): boolean;
}

export const system: System = {
  quit() {
    if (isPhoneApp()) {
      // iPhones let no app end itself.
      void import('@capacitor/app').then(({ App }) => App.exitApp()).catch(() => undefined);
      return;
    }
    // Browsers close only the windows that a script has opened.
    if (window.opener) window.close();
    else location.replace('about:blank');
  },
  openInBrowser(address) {
    if (!/^https?:\/\//i.test(address)) return false;
    const opened = window.open(address, '_blank');
    if (opened) opened.opener = null;
    return opened !== null;
  },
};
