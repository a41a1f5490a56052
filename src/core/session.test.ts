/*
 * Checks login, refresh, logout and unfinished work against the real storage and page stack, with
 * only the user request mocked. `finishLogin` writes the tokens first, then fetches the record,
 * and by way of `$loginSucc.getUserInfo` announces the login and opens the home tab. Each test
 * starts on the login page with empty storage, and the listeners below collect the events in
 * order.
 */
import { createPinia, setActivePinia } from 'pinia';
import { beforeEach, expect, test, vi } from 'vitest';
import { registerPages, relaunch, topPage } from '@/platform/pages/index.ts';
import { storage } from '@/platform/storage.ts';
import type { UserInfo } from '@contract/records/user.ts';
import { pageEvents } from './events.ts';
import { $http } from './http.ts';
import { $loginSucc, finishLogin, signOut } from './session.ts';
import { useUserStore } from './store.ts';
import { isLoggedIn, ownWork, stored } from './stored.ts';

const view = async () => ({ default: { render: () => null } });
// The home tab has to be registered because a completed login switches to it, and the login page
// because each test starts there.
registerPages([
  { path: 'pages/tabbar/home/index', view, tab: true },
  { path: 'pages/login/login', view },
]);

const record = (id: number, more: Partial<UserInfo> = {}) =>
  ({ id, username: `同学${id}`, info_completed: 1, ...more }) as UserInfo;
const answer = (data: UserInfo, code = 200) =>
  vi.spyOn($http, 'getUserInfo').mockResolvedValue({ code, msg: '', data });

let events: string[] = [];
pageEvents.on('loginSuccess', () => events.push('loginSuccess'));
// Notes the login state at the moment of the event, which shows that the tokens are stored or
// deleted before listeners hear of it.
pageEvents.on('userInfoChange', () => events.push(`userInfoChange ${isLoggedIn()}`));

beforeEach(async () => {
  localStorage.clear();
  // This Pinia has no persistence plugin, so the stores write no keys of their own and the exact
  // list of keys after logging out holds.
  setActivePinia(createPinia());
  await relaunch('/pages/login/login');
  events = [];
});

test('a login stores the tokens, the user and the sound settings, and leads home', async () => {
  // The reply has no `token_ench`, so this token has to survive. The volume of 1 is replaced by
  // the default 0.5.
  stored.set('TOKEN_DV', 'earlier');
  stored.set('yinyue_volume_value', 1);
  answer(record(7, { info_completed: 0 }));
  expect(await finishLogin({ token: 'a', token_en: 'b' })).toBe(true);

  expect(Object.fromEntries(storage.keys().map((key) => [key, storage.read(key)]))).toMatchObject({
    TOKEN_QM: 'a',
    TOKEN_EN: 'b',
    TOKEN_DV: 'earlier',
    username: '同学7',
    infoCompleted: '0',
    loginFirst: '1',
    yinyue_volume_value: 0.5,
    background_volume_of_game: 0.1,
    appEnterBackground: false,
  });
  expect(stored.get('USER_INFO')).toEqual(record(7, { info_completed: 0 }));
  expect(useUserStore().username).toBe('同学7');
  expect(events).toEqual(['loginSuccess', 'userInfoChange true']);
  expect(topPage.value?.path).toBe('pages/tabbar/home/index');
});

test('a silent refresh renews the record and nothing else', async () => {
  // The new record has `info_completed` 1, yet this '0' has to stay, because a silent refresh
  // returns before that value is written.
  stored.set('infoCompleted', '0');
  answer(record(7, { username: '小雨' }));
  await $loginSucc.getUserInfo({ silent: true });
  expect([stored.get('USER_INFO')?.username, useUserStore().username]).toEqual(['小雨', '小雨']);
  expect([stored.get('infoCompleted'), stored.get('loginFirst'), events]).toEqual(['0', undefined, []]);
  expect(topPage.value?.path).toBe('pages/login/login');
});

test("when the server refuses the user's record, the page and the tokens stay", async () => {
  // A refusal gives false and not undefined, so `finishLogin` returns at once without its pause
  // and repetition.
  answer(record(7), 500);
  expect(await finishLogin({ token: 'a' })).toBe(false);
  expect([isLoggedIn(), stored.get('USER_INFO'), events]).toEqual([true, undefined, []]);
  expect(topPage.value?.path).toBe('pages/login/login');
});

test('a lost request for the record is repeated, because a login code is valid only once', async () => {
  vi.useFakeTimers();
  // The first call rejects and later ones resolve with the record.
  answer(record(7)).mockRejectedValueOnce({ errMsg: 'request:fail' });
  // Not awaited yet, because the login waits 2000 ms on the fake clock, which the next line moves
  // on. The page is still the same then, so the repetition is not silent and leads home.
  const login = finishLogin({ token: 'a' });
  await vi.advanceTimersByTimeAsync(5000);
  expect([await login, topPage.value?.path]).toEqual([true, 'pages/tabbar/home/index']);
  vi.useRealTimers();
});

test('a record that arrives after its user has logged out is dropped', async () => {
  answer(record(7));
  stored.set('TOKEN_QM', 'old');
  // The token 'old' is read before the first await, so it is already noted when `signOut` deletes
  // it. The comparison after the response then fails.
  const refresh = $loginSucc.getUserInfo({ silent: true });
  signOut();
  expect(await refresh).toBe(false);
  expect([stored.get('USER_INFO'), useUserStore().username]).toEqual([undefined, '']);
});

test('logging out deletes the values of the user, but not those of the device', async () => {
  answer(record(7));
  await finishLogin({ token: 'a', token_en: 'b', token_ench: 'c' });
  stored.set('deviceType', 'pad');
  stored.set('username', undefined as never); // removes the key
  expect(storage.keys()).not.toContain('username');
  stored.set('notFirstFace', '1');
  stored.set('isFirstIn', '1');
  events = [];
  signOut();
  expect(events).toEqual(['userInfoChange false']);
  expect(useUserStore().username).toBe('');
  // `appEnterBackground` is there because the login wrote it with the sound settings.
  // `notFirstFace` is not among the device keys and is deleted.
  expect(storage.keys().toSorted()).toEqual(['appEnterBackground', 'deviceType', 'isFirstIn']);
});

test('unfinished work is kept for its owner while others use the device', () => {
  const use = (id: number) => stored.set('USER_INFO', record(id));
  use(1);
  ownWork.set('gameTopicData5', ['first pupil']);
  signOut();
  expect(ownWork.get('gameTopicData5')).toBeUndefined();
  // After `signOut` there is no `USER_INFO`, so no key can be formed and the value is dropped.
  ownWork.set('gameTopicData5', 'a visitor'); // there is no user to keep it for

  use(12);
  expect(ownWork.get('gameTopicData5')).toBeUndefined();
  ownWork.set('gameTopicData5', ['second pupil']);
  ownWork.remove('gameTopicData6');
  signOut();

  use(1);
  expect(ownWork.get('gameTopicData5')).toEqual(['first pupil']);
  // Removes the first user's entry only; the second user's work under the same name is still read
  // below.
  ownWork.remove('gameTopicData5');
  signOut();
  use(12);
  expect(ownWork.get('gameTopicData5')).toEqual(['second pupil']);
});
