import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { forgive, openDevice, shown } from './support/road.ts';
import { address } from './support/site.ts';

const login = 'pages/login/login';
const home = 'pages/tabbar/home/index';
const agreement = 'pages/tabbar/userCenter/userAgreement';

/** The page shows, and the address bar says so. */
async function arrive(page: Page, path: string) {
  await shown(page)
    .and(page.locator(`[data-path="${path}"]`))
    .waitFor();
  await page.waitForURL(`${address}/${path}`);
}

test("the address bar, a reload and the browser's back follow the pages", async () => {
  const page = await openDevice();
  await page.goto(`${address}/${login}?from=banner`);
  await arrive(page, login);
  await page.goBack(); // a page that lies alone leads home
  await arrive(page, home);
  await page.goBack(); // the home tab leaves the app
  await page.waitForURL('about:blank');

  await page.goto(`${address}/pages/no/such`);
  await arrive(page, home);
});

test('a closed page is gone, also for the forward button', async () => {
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

test('pages can be left after walks through a web page, which the browser remembers as well', async () => {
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

test('whoever uses the app while it is built anew gets the new one at the page that he opens, and only once', async () => {
  const page = await openDevice();
  let starts = 0;
  page.on('domcontentloaded', () => starts++);
  const takeAway = (name: string, times?: number) =>
    page.route(`**/assets/${name}-*.js`, (route) => route.fulfill({ status: 404 }), { times });
  await page.goto(address);
  await page.route(`${address}/`, (route) =>
    route.fulfill({ contentType: 'text/html', body: '<script type="module" src="/newer.js"></script>' }),
  );
  await takeAway('LoginPage', 2); // it is asked for ahead, and then for good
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

test('an app that starts on a bad line goes on where it was once the line is better', async () => {
  const page = await openDevice();
  await page.goto(`${address}/${login}`);
  await page.getByText('《用户注册协议》').tap();
  await arrive(page, agreement);
  const pages = '**/assets/*Page-*.js';
  await page.route(pages, (route) => route.abort());
  let tries = 0;
  page.on('console', (message) => message.text().includes('could not be loaded') && tries++);
  await page.reload();
  await expect.poll(() => tries).toBeGreaterThan(2); // both pages, and then the upper one alone
  await page.unroute(pages);
  await arrive(page, agreement);
  await page.goBack();
  await arrive(page, login);
  forgive(/ERR_FAILED|could not be loaded/);
});
