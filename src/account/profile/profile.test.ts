import { flushPromises } from '@vue/test-utils';
import { createPinia, setActivePinia } from 'pinia';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { MyLevel } from '@contract/records/level.ts';
import type { UserInfo } from '@contract/records/user.ts';
import { pageEvents } from '@/core/events.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { inPage } from '@/platform/pages/testing.ts';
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
])('with %o the message is: %s', (change, text) => {
  expect(missingIn({ ...complete, ...change })).toBe(text);
});

const reply = <Data>(data: Data, code = 200) => ({ code, msg: '', data });
const record = { ...complete, user_name: '', username: '同学0001', info_completed: 0 } as UserInfo;

beforeEach(() => {
  setActivePinia(createPinia());
  stored.set('USER_INFO', record);
  stored.set('infoCompleted', '0');
  vi.spyOn($http, 'getCityData').mockResolvedValue(reply([]));
  vi.spyOn($http, 'getUserInfo').mockResolvedValue(reply({ ...record }));
  vi.spyOn($http, 'getLevelData').mockResolvedValue(reply({ my_level: {} as MyLevel, list: [] }));
  vi.spyOn($http, 'getOrganizationList').mockResolvedValue(reply({ items: [] }));
});
afterEach(() => vi.restoreAllMocks());

async function openProfile() {
  const profile = await inPage(useProfile);
  await flushPromises();
  return profile;
}

test('the device keeps the profile, and opens the app to the pupil, only after the server has saved it', async () => {
  const told = vi.fn();
  pageEvents.on('userInfoChange', told);
  const save = vi.spyOn($http, 'saveUserInfo').mockResolvedValueOnce(reply(null, 400));
  const profile = await openProfile();
  profile.userInfo.value.user_name = ' 安安 ';
  await profile.save();
  expect([stored.get('USER_INFO'), stored.get('infoCompleted')]).toEqual([record, '0']);

  stored.set('USER_INFO', { ...record, skin: 'll5' }); // the pupil has changed the costume on another page
  save.mockResolvedValueOnce(reply(null));
  await profile.save();
  const kept = { username: '安安', user_name: '安安', info_completed: 1, skin: 'll5' };
  expect(save).toHaveBeenLastCalledWith(expect.objectContaining(kept));
  expect(stored.get('USER_INFO')).toMatchObject(kept);
  expect([stored.get('infoCompleted'), stored.get('username')]).toEqual(['1', '安安']);
  expect(told).toHaveBeenCalledOnce();
});

test('nothing is saved before the record has been loaded', async () => {
  vi.mocked($http.getUserInfo).mockRejectedValue(new Error('gone'));
  const save = vi.spyOn($http, 'saveUserInfo');
  const profile = await openProfile();
  await profile.save();
  expect(save).not.toHaveBeenCalled();
  expect(profile.record).toMatchObject({ hasFailed: true, reason: '网络错误，获取用户信息失败' });
  vi.mocked($http.getUserInfo).mockResolvedValue(reply({ ...record }));
  await profile.record.load();
  expect(profile.userInfo.value).toEqual(record);
});

test('the list of schools belongs to the district that was chosen last', async () => {
  const profile = await openProfile();
  const replies = new Map<string, (schools: { name: string }[]) => void>();
  vi.spyOn($http, 'getSchoolList').mockImplementation(
    ({ areaCode }) =>
      new Promise((resolve) => replies.set(areaCode, (schools) => resolve(reply(schools) as never))),
  );
  for (const area_code of ['110101', '110102']) {
    Object.assign(profile.userInfo.value, { area_code });
    void profile.getSchoolList();
  }
  for (const area_code of ['110102', '110101']) replies.get(area_code)!([{ name: area_code }]);
  await flushPromises();
  expect(profile.schoolList.value).toEqual([{ name: '110102' }]);
});
