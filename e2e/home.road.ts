import { setTimeout } from 'node:timers/promises';
import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { gameAliases } from '../contract/games.ts';
import { loggedIn, logInByPassword } from './support/login.ts';
import { openDevice, shown, tablet, wishes } from './support/road.ts';
import { address, desk } from './support/site.ts';

test("all parts of a pupil's home page work", async () => {
  const page = await openDevice(await loggedIn('13900000002', address));
  await page.goto(address);
  const home = shown(page);
  await home.getByText('Hello, 陈子涵').waitFor();

  const tasks = home.getByRole('dialog', { name: '当前学习任务' });
  await tasks
    .getByText(/完成度：[1-9]/)
    .first()
    .waitFor();
  await page.goBack(); // closes the sheet and does not leave the app
  await tasks.waitFor({ state: 'detached' });

  const banner = home.getByRole('button', { name: '活动 1' }).locator('img');
  await expect
    .poll(() => banner.evaluate((picture: HTMLImageElement) => picture.naturalWidth))
    .toBeGreaterThan(0);
  await home.getByRole('button', { name: /动物朋友.* 9 ?打卡天数/ }).waitFor();

  const games = await page.evaluate(() => JSON.parse(localStorage.getItem('game_object')!) as object);
  expect(Object.keys(games)).toHaveLength(gameAliases.length);
});

test('the banners fit the page, also after the window has changed while another page covered it', async () => {
  const page = await openDevice();
  let sendBanners!: () => void;
  const banners = new Promise<void>((resolve) => (sendBanners = resolve));
  await page.route('**/focus/ajax_list', async (route) => {
    await banners;
    await route.continue();
  });
  await page.goto(address);
  const carousel = shown(page).locator('.carousel');
  expect(await carousel.evaluate((element) => getComputedStyle(element).backgroundImage)).toMatch(/^url/);
  sendBanners();

  const banner = shown(page).getByRole('button', { name: '活动 1' });
  const widths = () => Promise.all([banner, carousel].map(async (box) => (await box.boundingBox())?.width));
  await banner.waitFor();
  await shown(page).getByRole('search').tap();
  await page.locator('[data-path="pages/login/login"]').waitFor();
  await page.setViewportSize(tablet);
  await page.goBack();
  await expect.poll(async () => new Set(await widths())).toEqual(new Set([712]));
});

test('a visitor is asked to log in only for functions that need it', async () => {
  const page = await openDevice();
  const opened = wishes(page);
  await page.goto(address);
  const home = shown(page);
  const prompt = home.getByText('因该功能涉及到用户信息,请登录后查看');

  for (const gated of ['Zin脑竞', 'Orlent官方词库', '请创建您的Zin计划']) {
    await home.getByRole('button', { name: gated }).tap();
    await prompt.waitFor();
    await home.getByRole('button', { name: '关闭' }).tap();
    await prompt.waitFor({ state: 'detached' });
  }
  expect(opened).toEqual([]);

  await home.getByRole('button', { name: '巡回赛' }).tap();
  await expect.poll(() => opened).toContain('/pages/esports/integrala_game_info_list');
  await page.goBack();
  await home.getByRole('button', { name: '大师赛' }).tap();
  await page.getByText('这里还打不开微信小程序').waitFor();

  await home.getByRole('button', { name: 'Zin脑竞' }).tap();
  await home.getByRole('button', { name: '去登录' }).tap();
  await page.locator('[data-path="pages/login/login"]').waitFor();
});

test('after a login from the home page, the user is offered a newer phone app', async () => {
  const page = await openDevice();
  await page.addInitScript('globalThis.Capacitor = {}');
  const data = { ios_version: '9.0.0' };
  await page.route('**/ajax_update_app_info', (route) =>
    route.fulfill({ json: { code: 200, msg: '', data } }),
  );
  await page.goto(address);
  await page.getByRole('button', { name: '同意并继续' }).tap();
  await shown(page).getByRole('search').tap();
  await logInByPassword(page, '13900000001');
  await shown(page).getByText('发现新版本 9.0.0').waitFor();
});

test('a pupil who does not complete the profile is reminded once, and still sees the study plan', async () => {
  const page = await openDevice(await loggedIn('13900000001', address, { infoCompleted: '0' }));
  await page.goto(address);
  const home = shown(page);
  const guide = home.getByText('请先完善个人信息');
  await guide.waitFor();
  await home.getByRole('button', { name: '关闭' }).tap();

  await page.reload();
  await home.getByRole('button', { name: '每天十个新单词' }).waitFor();
  expect(await guide.count()).toBe(0);
});

test('the home page shows no data of a pupil whose login has ended', async () => {
  const phone = '13900000006';
  const page = await openDevice(await loggedIn(phone, address));
  await page.goto(address);
  const home = shown(page);
  await home.getByText('Hello, 赵天佑').waitFor();
  await home.getByText('我的赛事').waitFor();

  await desk.press('accounts/end', { phone });
  await home.getByRole('button', { name: '向阳小学拼词巡回赛' }).tap();
  await page.getByText('稍后登录 >').tap();

  await home.getByText('Hello,').waitFor();
  expect(await page.getByText('赵天佑').count()).toBe(0);
  expect(await page.getByText('我的赛事').count()).toBe(0);
});

test('after a login in another tab, the home page shows the new pupil and no data of the old one', async () => {
  const page = await openDevice(await loggedIn('13900000002', address));
  await page.goto(address);
  const home = shown(page);
  await home.getByText('Hello, 陈子涵').waitFor();
  await home.getByRole('button', { name: /动物朋友.*全部单词/ }).waitFor();

  const other = await page.context().newPage();
  await other.goto(`${address}/pages/login/login`);
  await logInByPassword(other, '13900000006');
  await home.getByText('Hello, 赵天佑').waitFor();
  await home.getByText('我的赛事').waitFor();
  expect(await home.getByRole('button', { name: /动物朋友.*全部单词/ }).count()).toBe(0);
});

test('the desk switches the release notice on and off, and its HTML is safe', async () => {
  const page = await openDevice();
  await desk.press('home/text', {
    title: '升级公告',
    content: '第一行\\n第二行<img src="/icon.svg" onload="document.title=\'owned\'"><a href="/away">走吧</a>',
  });
  await desk.press('home/notice', { on: 'true' });
  await page.goto(address);
  const notice = shown(page).getByRole('dialog', { name: '升级公告' });
  await notice.locator('img').waitFor();
  expect(await notice.locator('.content .content').innerHTML()).toBe(
    '第一行<br>第二行<img src="/icon.svg">走吧',
  );
  expect(await page.title()).toBe('Tavrin');
  await notice.getByRole('button', { name: '关闭' }).tap();
  await notice.waitFor({ state: 'detached' });

  await desk.press('home/notice', { on: 'false' });
  await page.reload();
  await shown(page).getByRole('button', { name: '活动 1' }).waitFor();
  expect(await notice.count()).toBe(0);
});

test('a pupil joins the competition point of an event when opening it', async () => {
  const device = await loggedIn('13900000004', address);
  const page = await openDevice(device);
  const opened = wishes(page);
  const joins: string[] = [];
  page.on('request', (request) => request.url().endsWith('/addPointUser') && joins.push(request.url()));
  await page.goto(address);
  const event = shown(page).getByRole('button', { name: '向阳小学拼词巡回赛' });

  for (let look = 0; look < 2; look++) {
    await event.tap();
    await shown(page).getByText('考试地点：').waitFor();
    await page.goBack();
  }
  expect(new Set(opened)).toEqual(new Set(['/pages/esports/integrala_game_exam_info']));
  expect(joins, 'joined once, and not again').toHaveLength(1);
});

test('on a slow connection the last tap counts', async () => {
  const page = await openDevice(await loggedIn('13900000004', address));
  await page.goto(address);
  const event = shown(page).getByRole('button', { name: '向阳小学拼词巡回赛' });
  await event.waitFor();
  const late = (milliseconds: number) => async (route: Route) => {
    await setTimeout(milliseconds);
    await route.continue();
  };
  await page.route('**/checkPointUser*', late(400));
  await page.route('**/*.js', late(1200));
  const answered = page.waitForResponse('**/checkPointUser*');
  await event.tap();
  await shown(page).getByText('巡回赛', { exact: true }).tap();
  await answered;
  const list = page.locator('[data-path="pages/esports/integrala_game_info_list"]');
  await list.waitFor();
  await page.waitForTimeout(2000);
  expect(await list.isVisible()).toBe(true);
});
