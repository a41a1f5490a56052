import { expect, test } from 'vitest';
import { tryAreas } from '../http/testing.ts';
import { createAccount, findAccount, openSession } from './accounts.ts';
import { accountArea } from './handlers.ts';

const { call } = tryAreas(accountArea);
const [own, other] = ['13900000001', '13900000002'].map((phone) => findAccount(phone)!);
const { token } = openSession(own!);

const save = (change: object) => call('saveUserInfo', { ...own!.info, ...change }, token);
const record = async () => (await call('getUserInfo', undefined, token)).data;

test('a costume is stored for the user who chose it', async () => {
  expect((await save({ skin: 'll5' })).code).toBe(200);
  expect((await record()).skin).toBe('ll5');
  expect(other!.info.skin).toBe('');
});

test.each([
  ['an unknown costume', { skin: 'll9' }],
  ['the name of an inherited property', { skin: 'toString' }],
  ['a list', { skin: ['ll7'] }],
  ['the record of another user', { id: other!.info.id, skin: 'll7' }],
])('%s is refused', async (_, change) => {
  await save({ skin: 'gtx' });
  expect(await save(change)).toMatchObject({ code: 400, msg: expect.stringMatching(/./) });
  expect((await record()).skin).toBe('gtx');
  expect(other!.info.skin).toBe('');
});

test('saving needs a login', async () => {
  expect((await call('saveUserInfo', { skin: 'll7' })).code).toBe(401);
});

test('a new user fills in the profile, which is complete when it has a name and a grade', async () => {
  const newcomer = createAccount('15600000001');
  const login = openSession(newcomer).token;
  const tell = async (change: object) => {
    const { data } = await call('getUserInfo', undefined, login);
    const { code } = await call('saveUserInfo', { ...data, ...change }, login);
    return { code, ...newcomer.info };
  };
  expect(await tell({ skin: 'll5' })).toMatchObject({ code: 200, info_completed: 0, username: '同学0001' });
  expect(await tell({ user_name: ' 小雨点 ' })).toMatchObject({ info_completed: 0, username: '小雨点' });
  for (const [typed, username] of [
    ['\u202E小雨点\u200B', '小雨点'],
    ['👩\u200D🚀小雨\u200D', '👩\u200D🚀小雨'],
    ...['👨‍👩‍👧🏴󠁧󠁢󠁥󠁮󠁧󠁿👩🏽‍🚀', 'علی\u200Cرضا', 'ශ්\u200Dරී', 'ᠰᠠᠷᠠᠨ\u180Eᠠ'].map((name) => [name, name]),
    ['小\t雨\u2028点\n', '小 雨 点'],
  ])
    expect(await tell({ user_name: typed })).toMatchObject({ code: 200, username });
  const photo = 'http://localhost/cdn/uploads/tavr/app/image/headImg/a-1.png';
  expect(await tell({ grade: '3', classes: 5, photo })).toMatchObject({
    info_completed: 1,
    grade: '3',
    classes: '5',
    photo: photo.replace('http://localhost', ''),
  });
  expect(await tell({ user_name: '\n\u200B\t' }), 'the last name stays').toMatchObject({
    username: '小 雨 点',
  });
});

test('the questionnaire keeps the other fields, and has its own value for a girl', async () => {
  const { user_name, grade } = await record();
  const answers = { age: 12, sex: 2, education_id: 1, school_type_id: 2, certificate_id: 3 } as const;
  expect((await call('saveUserInfo', answers, token)).code).toBe(200);
  expect(await record()).toMatchObject({
    user_name,
    grade,
    age: '12',
    sex: '0',
    education_id: '1',
    school_type_id: '2',
    certificate_id: '3',
  });
});

test('fields that users may not change stay as they are', async () => {
  const { phone, tavr_teacher, avatar, info_completed } = own!.info;
  const wishes = { phone: '15600000009', tavr_teacher: 1, avatar: 'x', info_completed: 0, isAdmin: true };
  expect((await save(wishes)).code).toBe(200);
  expect(await record()).toMatchObject({ phone, tavr_teacher, avatar, info_completed });
  expect(await record()).not.toHaveProperty('isAdmin');
});

test.each([
  ['a name that is too long', { user_name: '雨'.repeat(21) }],
  ['an invalid grade', { grade: '13' }],
  ['a picture from another server', { photo: 'https://example.com/a.png' }],
  ['an object in place of text', { en_name: { toString: 'x' } }],
])('%s changes nothing', async (_, change) => {
  const before = await record();
  expect((await save({ email: 'new@tavrin.cn', ...change })).code).toBe(400);
  expect(await record()).toEqual(before);
});
