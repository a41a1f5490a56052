import { expect, test } from 'vitest';
import type { UserInfo } from '../../contract/records/user.ts';
import { tryAreas } from '../http/testing.ts';
import { createAccount, findAccount, openSession } from './accounts.ts';
import { accountArea } from './handlers.ts';
import { teacherArea } from './teachers.ts';

const { call, press, desk } = tryAreas(accountArea, teacherArea);
const teacher = findAccount('13900000009')!;
const { token } = openSession(teacher);
const { school_id } = teacher.info;
createAccount('15600000021', { user_name: '新同学', grade: '3', school_id });
createAccount('15600000022', { user_name: '远方', grade: '3', school_id: 'elsewhere' });
const everybody = { pageNum: 1, pageSize: 99999 };

test("a teacher sees the pupils of the teacher's school, by grade and class", async () => {
  const { list } = (await call('getStudentGradeClassList', everybody, token)).data;
  expect(list.map(({ name }) => name)).toEqual([
    '三年级',
    '三年级1班',
    '三年级2班',
    '四年级2班',
    '四年级3班',
    '五年级3班',
    '六年级1班',
  ]);
  const pupilsOf = async (gradeId: string) =>
    (await call('getStudentByGradeClass', { ...everybody, gradeId }, token)).data.list;
  expect(await pupilsOf(list[0]!.id)).toEqual([{ name: '新同学', phone: '15600000021' }]);
  expect(await pupilsOf(list[1]!.id)).toEqual([{ name: '林小雨', phone: '13900000001' }]);
});

test('a teacher can look up only pupils of the same school by phone number', async () => {
  const look = async (phone: string, asker = token) =>
    (await call('getUserInfoByPhone', { phone }, asker)).code;
  expect(await look('13900000001')).toBe(200);
  const pupil = openSession(findAccount('13900000001')!).token;
  const homeless = createAccount('15600000023', { tavr_teacher: 1 });
  createAccount('15600000024');
  expect([
    await look('15600000022'), // of another school
    await look('13900000009'), // the teacher's own number
    await look('15699999999'),
    await look('13900000002', pupil),
    await look('15600000024', openSession(homeless).token), // neither has a school
  ]).toEqual([402, 402, 402, 402, 402]);
  expect((await call('getStudentGradeClassList', everybody, pupil)).code).toBe(400);
});

test('a teacher cannot change the school, which would give access to its pupils', async () => {
  const save = (change: Partial<UserInfo>) => call('saveUserInfo', { ...teacher.info, ...change }, token);
  expect((await save({ school_id: 'elsewhere' })).code).toBe(400);
  expect((await save({ user_name: '周敏敏' })).code).toBe(200);
  expect(teacher.info).toMatchObject({ school_id, user_name: '周敏敏' });
});

test('the desk makes a registered user the teacher of the school in his profile, and ends it', async () => {
  const phone = '15600000030';
  const refused = async (control: string) => (await press(`accounts/${control}`, { phone })).body;
  expect(await refused('look')).toContain('还没有注册');
  const { info } = createAccount(phone, { user_name: '王老师', school_id: 'made up' });
  for (const control of ['look', 'teach']) expect(await refused(control)).toContain('选择学校');
  info.school_id = school_id;

  const cookie = String((await press('accounts/look', { phone })).headers['set-cookie']).split(';')[0]!;
  const page = () => desk('', { cookie });
  expect(await page()).toContain('王老师，北京市朝阳区 向阳小学');
  expect(await desk('')).not.toContain('王老师');
  const classes = async () =>
    (await call('getStudentGradeClassList', everybody, openSession(findAccount(phone)!).token)).code;
  for (const [control, code] of [
    ['teach', 200],
    ['stop', 400],
  ] as const) {
    expect(await page()).toContain(`/desk/accounts/${control}`);
    await press(`accounts/${control}`, {}, { cookie });
    expect(await page()).not.toContain(`/desk/accounts/${control}`);
    expect(await classes()).toBe(code);
  }
});
