import { flushPromises, mount } from '@vue/test-utils';
import { createPinia, setActivePinia } from 'pinia';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { LevelInfo } from '@contract/records/level.ts';
import type { UserInfo } from '@contract/records/user.ts';
import { pageEvents } from '@/core/events.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { openModals } from '@/platform/overlays/modal.ts';
import { unknownLevel } from '../level/level.ts';
import { missingIn, useProfile } from './useProfile.ts';

const complete = { id: 7, username: '安安', phone: '15600000001', grade: '2', email: '' };

test.each([
  [{}, undefined],
  [{ id: undefined, username: '' }, '数据异常，请稍后再试'],
  [{ username: '', phone: '' }, '请填写姓名'],
  [{ phone: '', grade: '' }, '请填写手机号'],
  [{ grade: '', email: '?' }, '请选择年级'],
  [{ email: '123456@qq.com' }, undefined],
  [{ email: 'anan.li@school.edu.cn' }, undefined],
  [{ email: 'an@qq.com' }, '邮箱格式不正确'],
  [{ email: 'an-an@qq.com' }, '邮箱格式不正确'],
  [{ email: 'anan@a.school.edu.cn' }, '邮箱格式不正确'],
])('with %o he reads: %s', (change, text) => {
  expect(missingIn({ ...complete, ...change })).toBe(text);
});

const reply = <Data>(data: Data, code = 200) => ({ code, msg: '', data });
const level: LevelInfo = { my_level: unknownLevel(100), list: [] };
const record = { ...complete, user_name: '', username: '同学0001', info_completed: 0 } as UserInfo;

beforeEach(() => {
  setActivePinia(createPinia());
  stored.set('USER_INFO', record);
  stored.set('infoCompleted', '0');
  vi.spyOn($http, 'getCityData').mockResolvedValue(reply([]));
  vi.spyOn($http, 'getUserInfo').mockResolvedValue(reply({ ...record }));
  vi.spyOn($http, 'getLevelData').mockResolvedValue(reply(level));
  vi.spyOn($http, 'getOrganizationList').mockResolvedValue(reply({ items: [] }));
});
afterEach(() => vi.restoreAllMocks());

async function openProfile() {
  let profile!: ReturnType<typeof useProfile>;
  mount({ setup: () => void (profile = useProfile()), template: '<i />' });
  await flushPromises();
  return profile;
}

test('only what the server has taken is kept on the device, and lets the pupil in', async () => {
  const told = vi.fn();
  pageEvents.on('userInfoChange', told);
  const save = vi.spyOn($http, 'saveUserInfo').mockResolvedValueOnce(reply(null, 400));
  const profile = await openProfile();
  profile.userInfo.value.user_name = ' 安安 ';
  await profile.save();
  expect([stored.get('USER_INFO'), stored.get('infoCompleted')]).toEqual([record, '0']);

  save.mockResolvedValueOnce(reply(null));
  await profile.save();
  expect(stored.get('USER_INFO')).toMatchObject({ username: '安安', user_name: '安安', info_completed: 1 });
  expect([stored.get('infoCompleted'), stored.get('username')]).toEqual(['1', '安安']);
  expect(told).toHaveBeenCalledOnce();
});

test('what could not be loaded is loaded again from the beginning, if the pupil wants', async () => {
  vi.mocked($http.getLevelData).mockRejectedValueOnce(new Error('gone'));
  const profile = await openProfile();
  expect(openModals[0]).toMatchObject({ text: '网络错误，获取等级数据失败' });
  openModals[0]!.answer(true);
  await flushPromises();
  expect($http.getCityData).toHaveBeenCalledTimes(2);
  expect(profile.levelData.value).toEqual(level);
  expect(openModals).toEqual([]);
});
