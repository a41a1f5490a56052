import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { loggedIn } from './support/login.ts';
import { forgive, look, openDevice, shown } from './support/road.ts';
import { address } from './support/site.ts';

const login = 'pages/login/login';
const home = 'pages/tabbar/home/index';
const agreement = 'pages/tabbar/userCenter/userAgreement';

/** Waits until the page shows and the address bar has its path. */
async function arrive(page: Page, path: string) {
  await shown(page)
    .and(page.locator(`[data-path="${path}"]`))
    .waitFor();
  await page.waitForURL(`${address}/${path}`);
}

test("the address bar, a reload and the browser's back button follow the pages", async () => {
  const page = await openDevice();
  await page.goto(`${address}/${login}?from=banner`);
  await arrive(page, login);
  await page.goBack(); // from a single page, back leads to the home tab
  await arrive(page, home);
  await page.goBack(); // the home tab leaves the app
  await page.waitForURL('about:blank');

  await page.goto(`${address}/pages/no/such`);
  await arrive(page, home);
});

test('the forward button does not open a closed page again', async () => {
  const page = await openDevice();
  await page.goto(address);
  await shown(page).getByRole('search').tap();
  await arrive(page, login);
  await page.getByText('稍后登录').tap();
  await arrive(page, home);
  await Promise.all([page.waitForURL(`${address}/${login}`), page.evaluate(() => history.forward())]);
  await arrive(page, home);
  expect(await page.locator('.page').count()).toBe(1);
});

/** Returns a function that drags a finger sideways over a page. Other fingers can rest on the page meanwhile. */
async function finger(page: Page, y = 500) {
  const browser = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...places: number[]) =>
    browser.send('Input.dispatchTouchEvent', { type, touchPoints: places.map((x, id) => ({ x, y, id })) });
  return async (from: number, to: number, ...resting: number[]) => {
    await touch('touchStart', from, ...resting);
    for (let step = 1; step <= 20; step++)
      await touch('touchMove', from + ((to - from) * step) / 20, ...resting);
    await touch('touchEnd');
    await page.waitForTimeout(500); // the browser's animation
  };
}

test("the browser's own swipe closes no page, and a user who has zoomed in can move the screen", async () => {
  const page = await openDevice();
  const browser = await page.context().newCDPSession(page);
  const drag = await finger(page);
  await page.goto(address);
  await shown(page).getByRole('search').tap();
  await arrive(page, login);
  await look(page);
  await drag(5, 350);
  await arrive(page, login);

  await browser.send('Emulation.setPageScaleFactor', { pageScaleFactor: 2 });
  await drag(300, 100);
  expect(await page.evaluate(() => visualViewport!.offsetLeft)).toBeGreaterThan(0);
});

test.each([
  ['in a text area', 'pages/tabbar/userCenter/address/addressDetail', 'textarea'],
  ['on tabs', 'pages/tabbar/userCenter/orders/orders', '[role=tablist]'],
  ['on a turned page', 'pages/zinread/list', 'main'],
])("the browser's own swipe closes no page %s", async (_, path, place) => {
  const page = await openDevice(await loggedIn('13900000001', address));
  await page.goto(`${address}/${agreement}`);
  await page.goto(`${address}/${path}`);
  await look(page);
  const { y, height } = (await shown(page).locator(place).boundingBox())!;
  const drag = await finger(page, y + height / 2);
  await drag(100, 350);
  await arrive(page, path);
});

test('a user who has zoomed in can zoom out again to reach the buttons of a popup', async () => {
  const page = await openDevice(await loggedIn('13900000001', address));
  const browser = await page.context().newCDPSession(page);
  const drag = await finger(page);
  await page.goto(`${address}/pages/games/pcjj/game_pcjj_find_room`);
  await page.getByRole('dialog').waitFor();
  await look(page);
  await browser.send('Emulation.setPageScaleFactor', { pageScaleFactor: 2 });
  await drag(30, 250, 340);
  expect(await page.evaluate(() => visualViewport!.scale)).toBeLessThan(1.5);
});

test('back works after links in an embedded web page, which adds its own history entries', async () => {
  const page = await openDevice();
  await page.goto(`${address}/${login}`);
  await page.getByText('《用户注册协议》').tap();
  await arrive(page, agreement);
  const web = await page.waitForSelector('iframe').then((frame) => frame.contentFrame());
  for (const step of ['#/privacyPolicy', '#/userAgreement']) {
    const before = await page.evaluate(() => history.length);
    await web!.evaluate((hash) => void (location.hash = hash), step);
    await expect.poll(() => page.evaluate(() => history.length)).toBe(before + 1);
  }
  await shown(page).getByRole('button', { name: '返回' }).tap();
  await arrive(page, login);
  await page.goBack();
  await arrive(page, home);
});

test('when there is a new build, the running app reloads once, at the page that the user opens', async () => {
  const page = await openDevice();
  let starts = 0;
  page.on('domcontentloaded', () => starts++);
  const takeAway = (name: string, times?: number) =>
    page.route(`**/assets/${name}-*.js`, (route) => route.fulfill({ status: 404 }), { times });
  await page.goto(address);
  await page.route(`${address}/`, (route) =>
    route.fulfill({ contentType: 'text/html', body: '<script type="module" src="/newer.js"></script>' }),
  );
  await takeAway('LoginPage', 2); // one request preloads it, and the next one opens it
  await shown(page).getByRole('search').tap();
  await arrive(page, login);
  expect(starts).toBe(2);

  await takeAway('WebPage');
  await page.getByText('《用户注册协议》').tap();
  await page.getByText('页面加载失败').waitFor();
  await arrive(page, login);
  expect(starts).toBe(2);
  forgive(/404|could not be loaded/);
});

test('after a start on a bad connection, the app opens the last page when the connection is better', async () => {
  const page = await openDevice();
  await page.goto(`${address}/${login}`);
  await page.getByText('《用户注册协议》').tap();
  await arrive(page, agreement);
  const pages = '**/assets/*Page-*.js';
  await page.route(pages, (route) => route.abort());
  let tries = 0;
  page.on('console', (message) => message.text().includes('could not be loaded') && tries++);
  await page.reload();
  await expect.poll(() => tries).toBeGreaterThan(2); // the app tries to restore both pages, and then fewer
  await page.unroute(pages);
  await arrive(page, agreement);
  await page.goBack();
  await arrive(page, login);
  forgive(/ERR_FAILED|could not be loaded/);
});
