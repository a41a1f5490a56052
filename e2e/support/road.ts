import { chromium, type Browser, type BrowserContextOptions, type Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, inject } from 'vitest';

export const phone = { width: 375, height: 667 };
export const tablet = { width: 768, height: 1024 };

let browser: Browser;
let complaints: string[] = [];

beforeAll(async () => {
  browser = await chromium.launch({
    executablePath: inject('browser'),
    args: [
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
      '--autoplay-policy=no-user-gesture-required',
    ],
  });
});

afterAll(() => browser.close());

afterEach(async () => {
  await Promise.all(browser.contexts().map((context) => context.close()));
  const heard = complaints;
  complaints = [];
  expect(heard, 'errors and warnings on the console').toEqual([]);
});

/** A device of its own: nothing is shared with other devices but the server. */
export async function openDevice(options: BrowserContextOptions = {}, maker = browser): Promise<Page> {
  const context = await maker.newContext({ viewport: phone, hasTouch: true, locale: 'zh-CN', ...options });
  context.setDefaultTimeout(20_000);
  const page = await context.newPage();
  const complain = (text: string) => complaints.push(`${text} (at ${new URL(page.url()).pathname})`);
  page.on('console', (message) => {
    const isDrivers = message.text().startsWith('[.WebGL-'); // machines without a graphics card are slow to draw
    if (['error', 'warning'].includes(message.type()) && !isDrivers) complain(message.text());
  });
  page.on('pageerror', (problem) => complain(String(problem)));
  return page;
}

/** Complaints that a road provokes on purpose, such as those about a network that it takes away. */
export const forgive = (expected: RegExp) => (complaints = complaints.filter((text) => !expected.test(text)));

/** Covered pages stay in the document, so every look-up goes through the page that shows. */
export const shown = (page: Page) => page.locator('.page:visible');

/** The pages that the app leaves its home page for from now on, whether they are built yet or not. */
export function wishes(page: Page) {
  const paths: string[] = [];
  page.on('console', (message) => {
    const path = /There is no page (\S+) yet/.exec(message.text())?.[1];
    if (path) paths.push(path);
  });
  page.on('framenavigated', (frame) => {
    const path = new URL(frame.url()).pathname;
    if (path.startsWith('/pages/') && path !== '/pages/tabbar/home/index') paths.push(path);
  });
  return paths;
}
