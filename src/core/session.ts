import { promiseTimeout } from '@vueuse/core';
import type { LoginReply, UserInfo } from '@contract/records/user.ts';
import { switchTab, topPage } from '@/platform/pages/index.ts';
import { pageEvents } from './events.ts';
import { $http, quietly } from './http.ts';
import { useUserStore } from './store.ts';
import { stored, type Stored } from './stored.ts';

/** The sound settings that are set at every login. */
const soundDefaults = {
  appEnterBackground: false,
  fayinguan_volume_status: true,
  yinyue_volume_status: true,
  yinxiao_volume_status: true,
  background_volume_of_menu_status: true,
  background_volume_of_rank_status: true,
  background_volume_of_game_status: true,
  fayinguan_volume_value: 0.7,
  yinyue_volume_value: 0.5,
  yinxiao_volume_value: 0.5,
  background_volume_of_menu: 0.5,
  background_volume_of_rank: 0.5,
  background_volume_of_game: 0.1,
} satisfies Partial<Stored>;

/** Stores the user's record, and the name in all places that show it. */
export function keepUser(user: UserInfo) {
  stored.set('USER_INFO', user);
  stored.set('username', user.username);
  useUserStore().username = user.username;
}

export const $loginSucc = {
  /** Stores the tokens of a login. A token that is missing in the response does not change the stored one. */
  setToken({ token, token_en, token_ench }: LoginReply) {
    if (token) stored.set('TOKEN_QM', token);
    if (token_en) stored.set('TOKEN_EN', token_en);
    if (token_ench) stored.set('TOKEN_DV', token_ench);
  },

  /** Refreshes the stored user record. Unless `silent`, this also completes a login and opens the home tab. */
  async getUserInfo({ silent = false } = {}) {
    const asker = stored.get('TOKEN_QM');
    const { code, data } = await $http.getUserInfo();
    // The user may have logged out or changed meanwhile, and must not get the previous user's record.
    if (code !== 200 || asker !== stored.get('TOKEN_QM')) return false;
    keepUser(data);
    if (silent) return true;
    stored.set('infoCompleted', String(data.info_completed));
    stored.set('loginFirst', '1');
    pageEvents.emit('loginSuccess', true);
    pageEvents.emit('userInfoChange', true);
    await switchTab('/pages/tabbar/home/index');
    return true;
  },
};

/** Milliseconds until a lost request for the new user's record is repeated. */
const pause = 2000;

/**
 * Completes every kind of login. True after the new user's record is stored and the home tab shows. A lost request is
 * repeated, because a login code is valid only once and the user could not simply log in again.
 */
export async function finishLogin(reply: LoginReply) {
  for (const [key, value] of Object.entries(soundDefaults)) stored.set(key as keyof Stored, value);
  $loginSucc.setToken(reply);
  const token = stored.get('TOKEN_QM');
  const page = topPage.value;
  const isDone = await $loginSucc.getUserInfo().catch(() => undefined); // the user has already seen a message
  if (isDone !== undefined) return isDone;
  await promiseTimeout(pause);
  if (token !== stored.get('TOKEN_QM')) return false;
  const hasLeft = topPage.value !== page;
  return quietly(() => $loginSucc.getUserInfo({ silent: hasLeft })).catch(() => false);
}

/** Deletes the user's values on this device, but not the unfinished work. */
export function signOut() {
  stored.clear();
  useUserStore().username = '';
  pageEvents.emit('userInfoChange', true);
}
