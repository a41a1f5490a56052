import type { AreaInfo } from '@contract/records/places.ts';
import { createEmitter } from '@/platform/emitter.ts';

/** Events for pages and for the background music. */
export const $eventBus = createEmitter<{
  network_event: undefined;
  playMusic: undefined;
  pauseMusic: undefined;
  stopMusic: undefined;
  changeMusic: undefined;
}>();

/** Events between pages, wherever they are in the stack. */
export const pageEvents = createEmitter<{
  loginSuccess: true;
  userInfoChange: true;
  agreePrivacyPolicy: true;
  /** The area that the pupil has chosen, or that was found for the pupil. */
  selectCity: AreaInfo;
  /** The pupil has answered, in the drill, the word that a training page had sent there. */
  dataFromPageB: { message: 'dataFromMatch'; val: string };
  /** The pupil has finished the drill of a whole list. */
  dataFromPageC: { message: 'playDone' };
  /** The id of a study plan's day whose test is finished. */
  planDayDone: string;
  /** A word was added to the favourites or removed from them. */
  favouriteWord: { id: string; isFavorite: boolean };
}>();
