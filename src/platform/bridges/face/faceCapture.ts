import { showScreen } from '../../overlays/screen.ts';

/** What the user may be asked to do, so that a photograph held before the camera does not pass for him. */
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
  /** Too slow, no face in the picture, given up, and whatever else went wrong. */
  | { code: -2 | -3 | -4 | 0 }
  /** The user keeps the camera to himself; `never` when the system will not ask him again. */
  | { code: -5; never: boolean };

/** Takes a photo of the user's face. */
export interface FaceCapture {
  take(options: FaceOptions): Promise<FaceResult>;
}

export const faceCapture: FaceCapture = {
  take: async (options) =>
    (await showScreen<FaceResult>(() => import('./FaceScreen.vue'), { options })) ?? { code: -4 },
};
