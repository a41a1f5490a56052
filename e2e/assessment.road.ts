import { expect, test } from 'vitest';
import { scenes } from '../server/assessment/scenes.ts';
import { loggedIn } from './support/login.ts';
import { openDevice, shown } from './support/road.ts';
import { address } from './support/site.ts';
import { speaker } from './support/speaker.ts';

test('a pupil opens a task from the banner and answers it, and the list shows it as finished', async () => {
  const { page, screen, tap, speak, open, score } = await speaker('13900000001');
  await open('');
  await tap('活动 8');
  await tap('一年级');
  await screen.getByText('三年级').tap();
  await tap('确认');
  await tap('第2页');
  await tap('识图叙事');
  await screen.getByText('评测难度：三年级').waitFor();
  await tap('点击开始');

  const tasks = screen.locator('.task');
  await tasks.first().waitFor();
  const all = await tasks.count();
  await screen.getByRole('searchbox').fill('公园');
  await tap('搜索');
  await expect.poll(() => tasks.count()).toBe(1);
  await tasks.getByText('未完成').waitFor();
  await tasks.tap();

  const scene = scenes.find(({ title }) => title === '公园里')!;
  await speak(scene.answer);
  expect(await score()).toBeGreaterThan(50);
  await tap('提交结果');
  await screen.getByText('总评分').waitFor();
  await page.goBack();
  await tasks.getByText('已完成').tap();
  await screen.getByText('总评分').waitFor();

  await page.goBack();
  await tap('清空');
  await expect.poll(() => tasks.count()).toBe(all);
});

test('when the list of tests fails to load, the hub shows the built-in tests and loads the list later', async () => {
  const page = await openDevice(await loggedIn('13900000003', address));
  const screen = shown(page);
  const list = '**/test/ajax_type_list*';
  await page.route(list, (route) => route.fulfill({ json: { code: 500, msg: '请稍后再试', data: null } }));
  await page.goto(`${address}/pages/zinread/index`);
  await screen.getByText('请稍后再试').waitFor();
  await page.unroute(list);
  await screen.getByRole('button', { name: '重试' }).tap();
  await screen.getByRole('button', { name: '文章阅读' }).tap();
  await screen.getByRole('button', { name: '点击开始' }).tap();
  await page.getByText('敬请期待').waitFor();

  await page.route(list, (route) => route.fulfill({ json: { code: 200, msg: '', data: [] } }));
  await page.goto(`${address}/pages/zinmaster/oralAssessment`);
  await screen.getByRole('button', { name: '识词发音' }).waitFor();
});
