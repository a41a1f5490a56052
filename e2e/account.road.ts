import { expect, test } from 'vitest';
import { enterPhone, loggedIn } from './support/login.ts';
import { openDevice, shown } from './support/road.ts';
import { address } from './support/site.ts';

const phone = '13900000002';
const centre = `${address}/pages/tabbar/userCenter/index`;

test('a pupil changes the password, logs out, and can log in only with the new one', async () => {
  const page = await openDevice(await loggedIn(phone, address, { isFirstIn: '1' }));
  const screen = shown(page);
  const tap = (name: string | RegExp) => screen.getByRole('button', { name }).first().tap();
  const logIn = async (password: string) => {
    await enterPhone(page, phone);
    await tap('密码登录');
    await page.keyboard.type(password);
    await page.keyboard.press('Enter');
  };

  await page.goto(centre);
  await tap(/设置密码/);
  await screen.getByPlaceholder('请输入新密码').fill('honey & bee');
  await screen.getByPlaceholder('请再次输入新密码').fill('honey&bee');
  await tap('确认修改');
  await screen.getByRole('alert').getByText('两次输入的新密码不一致').waitFor();
  await screen.getByPlaceholder('请再次输入新密码').fill('honey & bee');
  await tap('确认修改');
  await page.getByText('密码修改成功').waitFor();

  await tap(/退出登录/);
  await page.locator('[data-path="pages/login/login"]').waitFor();
  expect(await page.evaluate(() => [localStorage['USER_INFO'], localStorage['isFirstIn']])).toEqual([
    undefined,
    '"1"',
  ]);
  await logIn('tavrin');
  await page.getByText('手机号或密码错误').waitFor();
  await page.keyboard.type('honey & bee');
  await page.keyboard.press('Enter');
  await screen.getByText('Hello, 陈子涵').waitFor();
  await tap('我的');
  await screen.getByText('向阳小学/四年级').waitFor();

  await tap(/注销账号/);
  await tap('仍要注销');
  await page.getByText('已退出登录，删除账号数据请联系客服').waitFor();
  await tap(/稍后登录/);
  await tap('我的');
  await screen.getByText('点击登录').waitFor();
  await tap(/我的订单/);
  await screen.getByRole('dialog').getByText('请登录').waitFor();
});

test('a pupil saves an address and changes it', async () => {
  const page = await openDevice(await loggedIn('13900000003', address));
  const screen = shown(page);
  const tap = (name: string | RegExp) => screen.getByRole('button', { name }).first().tap();
  await page.goto(centre);
  await tap(/地址管理/);
  await tap(/新增地址/);
  await screen.getByPlaceholder('请输入收件人姓名').fill('陈妈妈');
  await screen.getByPlaceholder('请输入手机号码').fill('13800000000');
  await tap(/所在地区/);
  // Contains a district whose name is wider than a third of the phone's screen.
  for (const place of ['河北省', '石家庄市', '长安区']) await screen.getByText(place, { exact: true }).tap();
  await tap('确认');
  await screen.getByPlaceholder('请输入详细街道地址').fill('向阳路1号');
  await tap('保存');
  await tap(/陈妈妈.*河北省石家庄市长安区向阳路1号/);
  await screen.getByRole('switch').tap();
  await tap('保存');
  await screen.getByRole('button', { name: /陈妈妈.*默认/ }).waitFor();
});

test('choosing another district removes the school', async () => {
  const page = await openDevice(await loggedIn('13900000004', address));
  const screen = shown(page);
  const tap = (name: string | RegExp) => screen.getByRole('button', { name }).first().tap();
  await page.goto(centre);
  await tap(/张浩然.*向阳小学/);
  await tap(/学校所在地/);
  await screen.getByText('西城区', { exact: true }).tap();
  await tap('确认');
  await tap('保存');
  await page.getByText('保存成功').waitFor();
  await tap('返回');
  await screen.getByText('六年级', { exact: true }).waitFor();
  const { school_id } = await page.evaluate(() => JSON.parse(localStorage['USER_INFO']!));
  expect(school_id).toBe('');
});
