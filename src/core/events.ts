import type { AreaInfo } from '@contract/records/places.ts';
import { createEmitter } from '@/platform/emitter.ts';

/** Between the app's own life and its pages, and between pages and the background music. */
export const $eventBus = createEmitter<{
  network_event: undefined;
  playMusic: undefined;
  pauseMusic: undefined;
  stopMusic: undefined;
  changeMusic: undefined;
}>();

/** Between pages, wherever they lie in the stack. */
export const pageEvents = createEmitter<{
  loginSuccess: true;
  userInfoChange: true;
  agreePrivacyPolicy: true;
  /** The area that the pupil has chosen, or that was found for him. */
  selectCity: AreaInfo;
  /** The word that a training page sent to the drill has been answered there … */
  dataFromPageB: { message: 'dataFromMatch'; val: string };
  /** … or the drill of a whole list is over. */
  dataFromPageC: { message: 'playDone' };
  /** The id of a study plan's day whose test is over. */
  planDayDone: string;
  /** A word has become a favourite, or is none any more. */
  favouriteWord: { id: string; isFavorite: boolean };
}>();
