import { storage } from '@/platform/storage.ts';
import type { DeviceType } from '@/platform/device.ts';
import type { TestTypeInfo } from '@contract/records/assessment.ts';
import type { GameMap } from '@contract/records/game.ts';
import type { LetterInfo, Numeric } from '@contract/records/room.ts';
import type { PlanDay } from '@contract/records/plan.ts';
import type { MatchGame } from '@contract/records/stage.ts';
import type { TrainingTrackItem } from '@contract/records/track.ts';
import type { Flag, UserInfo } from '@contract/records/user.ts';

export type SoundKind = 'menu' | 'game' | 'rank' | 'finish' | '';

/** Earlier versions may have stored switches as 1 and 0. */
type Switch = boolean | Flag;

/** The values stored on the device, by their keys. Features add their own keys. */
export interface Stored {
  TOKEN_QM: string;
  TOKEN_EN: string;
  TOKEN_DV: string;
  USER_INFO: UserInfo;
  username: string;
  infoCompleted: string;
  loginFirst: string;
  isFirstIn: string;
  notFirstInScan: string;
  notFirstFace: string;
  /**
   * The last invitation that was opened from the clipboard. It may still be there, because the clipboard cannot
   * always be cleared.
   */
  followed_invitation: string;
  notFirstInTalk: string;

  deviceType: DeviceType;
  platform: 'Android' | 'iOS';
  networkStatus: boolean;
  appEnterBackground: boolean;
  game_object: GameMap;
  /** The kinds of spoken tests by their titles. */
  daren_object: Record<string, TestTypeInfo>;
  /** The timed game that is about to start or is running. */
  ai_gameObject: MatchGame;
  letter_info: LetterInfo;
  /** The entry that the user has tapped in the training track, for the page with its results. */
  training_result_data: TrainingTrackItem | PlanDay;
  /** The web page of a course, URL-encoded. */
  courseWebUrl: string;
  /** The next word on the card of the vocabulary course, and its place in the list. */
  PENDING_NEXT_WORD: { wordId: Numeric; index: number };
  internet_speed_tip_status: number;
  internet_speed_tip_interval: number;

  fayinguan_volume_status: Switch;
  yinyue_volume_status: Switch;
  yinxiao_volume_status: Switch;
  background_volume_of_menu_status: Switch;
  background_volume_of_rank_status: Switch;
  background_volume_of_game_status: Switch;
  fayinguan_volume_value: number;
  yinyue_volume_value: number;
  yinxiao_volume_value: number;
  background_volume_of_menu: number;
  background_volume_of_rank: number;
  background_volume_of_game: number;
  current_background_voice_type: SoundKind;
}

type Key = keyof Stored & string;

/** Values that belong to the device and not to a user, such as the owner's consent. */
const deviceKeys: Key[] = ['deviceType', 'networkStatus', 'appEnterBackground', 'isFirstIn'];

const ownersMark = '@user';
const ownKey = (key: string) => {
  const userId = stored.get('USER_INFO')?.id;
  return userId === undefined ? undefined : `${key}${ownersMark}${userId}`;
};

export const stored = {
  get: <K extends Key>(key: K) => storage.read(key) as Stored[K] | undefined,
  set: <K extends Key>(key: K, value: Stored[K]) => storage.write(key, value),
  remove: (key: Key) => storage.remove(key),

  /** Deletes the user's values, but neither those of the device nor the unfinished work in `ownWork`. */
  clear() {
    for (const key of storage.keys())
      if (!key.includes(ownersMark) && !(deviceKeys as string[]).includes(key)) storage.remove(key);
  },
};

/**
 * Unfinished answers and test progress. They are kept when the login expires, and only the same user can read
 * them again. Without a user nothing is stored.
 */
export const ownWork = {
  get<Work>(key: string) {
    const own = ownKey(key);
    return own ? (storage.read(own) as Work | undefined) : undefined;
  },
  set(key: string, work: unknown) {
    const own = ownKey(key);
    if (own) storage.write(own, work);
  },
  remove(key: string) {
    const own = ownKey(key);
    if (own) storage.remove(own);
  },
  /** The keys of all unfinished work of this user. */
  keys() {
    const ending = ownKey('');
    if (!ending) return [];
    return storage.keys().flatMap((key) => (key.endsWith(ending) ? key.slice(0, -ending.length) : []));
  },
};

/** The user is logged in if there is a `TOKEN_QM`. */
export const isLoggedIn = () => Boolean(stored.get('TOKEN_QM'));
