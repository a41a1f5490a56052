import { showScreen } from '../../overlays/screen.ts';

export interface Scanner {
  /** The text of the code that the user held before the camera or chose as a picture; nothing when he gave up. */
  scan(): Promise<string | undefined>;
}

export const scanner: Scanner = { scan: () => showScreen<string>(() => import('./ScannerScreen.vue')) };
