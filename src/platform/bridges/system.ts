import { isPhoneApp } from '../device.ts';

/** Functions that only the operating system has. */
export interface System {
  quit(): void;
  /** Opens a URL outside the app. False if the system refused. */
  openInBrowser(address: string): boolean;
}

export const system: System = {
  quit() {
    if (isPhoneApp()) {
      // iOS does not let an app close itself.
      void import('@capacitor/app').then(({ App }) => App.exitApp()).catch(() => undefined);
      return;
    }
    // Browsers only close windows that a script has opened.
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
