import { ref, shallowRef } from 'vue';
import type { Organisation, School } from '@contract/records/places.ts';
import type { UserInfo } from '@contract/records/user.ts';
import { oneAtATime } from '@/core/alone.ts';
import { pageEvents } from '@/core/events.ts';
import { $http } from '@/core/http.ts';
import { listOf } from '@/core/reply.ts';
import { keepUser } from '@/core/session.ts';
import { stored } from '@/core/stored.ts';
import { loadingWhile } from '@/platform/overlays/loading.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';

/** The email addresses that the organisers accept: no hyphens, and at least three characters at the start. */
const email = /^\w{3,}(\.\w+)*@[\dA-z]+(\.[A-z]{2,5}){1,2}$/;

/** A message about the first missing or wrong field; undefined when the record can be saved. */
export function missingIn({ id, username, phone, grade, email: address }: Partial<UserInfo>) {
  if (!id) return '数据异常，请稍后再试';
  if (!username) return '请填写姓名';
  if (!phone) return '请填写手机号';
  if (!grade) return '请选择年级';
  return address && !email.test(address) ? '邮箱格式不正确' : undefined;
}

/** The user's record while it is edited, and the schools and organisations to choose from. */
export function useProfile() {
  const userInfo = ref<Partial<UserInfo>>({});
  const schoolList = shallowRef<School[]>([]);
  const organizationList = shallowRef<Organisation[]>([]);

  async function getSchoolList() {
    const { province_code = '', city_code = '', area_code } = userInfo.value;
    schoolList.value = []; // the old list belongs to another district
    const sent = { provinceCode: province_code, cityCode: city_code, areaCode: area_code ?? '' };
    const reply = await $http.getSchoolList(sent).catch(() => undefined);
    if (userInfo.value.area_code !== area_code) return; // the user has chosen another district meanwhile
    if (reply?.code === 200) schoolList.value = reply.data;
  }

  async function getOrganizationList() {
    const { channel_province_code, channel_city_code, channel_area_code } = userInfo.value;
    const place = { channel_province_code, channel_city_code, channel_area_code };
    const reply = await $http.getOrganizationList(place).catch(() => undefined);
    if (userInfo.value.channel_area_code !== channel_area_code) return;
    if (reply?.code === 200) {
      const found = listOf<Organisation>(reply.data?.items ?? reply.data);
      organizationList.value = found.filter(({ name }) => name);
    } else if (!reply) organizationList.value = [];
  }

  const levelData = useLoad(() => $http.getLevelData(), {
    when: 'shown', // the pupil may return from a game with more points
    trouble: '网络错误，获取等级数据失败',
  });
  const record = useLoad(() => $http.getUserInfo(), {
    trouble: '网络错误，获取用户信息失败',
    use(record) {
      userInfo.value = record;
      if (record.province) void getSchoolList();
      void getOrganizationList();
    },
  });

  const alone = oneAtATime();
  const save = () =>
    alone(async () => {
      const name = userInfo.value.user_name?.trim() ?? '';
      Object.assign(userInfo.value, { user_name: name, username: name });
      const missing = missingIn(userInfo.value);
      if (missing) return toast(missing);
      const { skin } = stored.get('USER_INFO') ?? userInfo.value; // the costume page may have changed it
      const record = { ...userInfo.value, skin, info_completed: 1 } as UserInfo;
      const reply = await loadingWhile($http.saveUserInfo(record), '保存中...').catch(() => undefined);
      if (reply?.code !== 200) return undefined;
      keepUser(record);
      stored.set('infoCompleted', '1');
      pageEvents.emit('userInfoChange', true);
      return toast('保存成功', { icon: 'success' });
    });

  return {
    record,
    userInfo,
    levelData,
    schoolList,
    organizationList,
    getSchoolList,
    getOrganizationList,
    save,
  };
}
