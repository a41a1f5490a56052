import { showScreen } from '../../overlays/screen.ts';

/** Actions that the user may be asked to do, so that a photograph in front of the camera is not accepted. */
export type FaceAction = 'Eye' | 'Mouth' | 'HeadLeft' | 'HeadRight';

export interface FaceOptions {
  liveArray: FaceAction[];
  /** The actions come in random order. */
  liveRandom: boolean;
  /** Seconds to wait for an action. */
  detectTimeOut: number;
}

export type FaceResult =
  /** The photo, a small JPEG as Base64 text. */
  | { code: 1; base64: string }
  /** Timeout, no face in the picture, cancelled, or another failure. */
  | { code: -2 | -3 | -4 | 0 }
  /** The user does not allow the camera. `never`: the system will not ask the user again. */
  | { code: -5; never: boolean };

/** Takes a photo of the user's face. */
export interface FaceCapture {
  take(options: FaceOptions): Promise<FaceResult>;
}

export const faceCapture: FaceCapture = {
  take: async (options) =>
    (await showScreen<FaceResult>(() => import('./FaceScreen.vue'), { options })) ?? { code: -4 },
};
