import { showScreen } from '../../overlays/screen.ts';

export interface Scanner {
  /**
   * The text of the QR code that the camera or a chosen picture shows. Undefined if the user cancels. Rejects
   * if the decoder cannot be loaded.
   */
  scan(): Promise<string | undefined>;
}

export const scanner: Scanner = {
  async scan() {
    const result = await showScreen<string | Error>(() => import('./ScannerScreen.vue'));
    if (result instanceof Error) throw result;
    return result;
  },
};
