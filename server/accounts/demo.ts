import type { UserInfo } from '../../contract/records/user.ts';

const school_name = '向阳小学';
const home = {
  province: '北京市',
  province_code: '110000',
  city: '北京市',
  city_code: '110100',
  area: '朝阳区',
  area_code: '110105',
  school_id: '1101050',
};
const pupils = ['林小雨', '陈子涵', '王一诺', '张浩然', '刘欣怡', '赵天佑'];

/** Who is there when a server begins, by phone number; all have the password "tavrin". */
export const demoAccounts: Record<string, Partial<UserInfo>> = {
  ...Object.fromEntries(
    pupils.map((name, index) => [
      `1390000000${index + 1}`,
      {
        username: name,
        user_name: name,
        sex: index % 2 ? '1' : '0',
        grade: String(3 + (index % 4)),
        school_name,
        classes: String(1 + (index % 3)),
        ...home,
        info_completed: 1,
      },
    ]),
  ),
  13900000009: {
    username: '周老师',
    user_name: '周敏',
    sex: '0',
    school_name,
    ...home,
    tavr_teacher: 1,
    info_completed: 1,
  },
};
