import { showScreen } from '../../overlays/screen.ts';

export interface Scanner {
  /**
   * The text of the code that the user held before the camera or chose as a picture; nothing when he gave up. Fails
   * when codes cannot be read at all.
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
