import { chromium, type Browser, type BrowserContextOptions, type Locator, type Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, inject } from 'vitest';

export const phone = { width: 375, height: 667 };
/** A small phone, with the bars of its browser. */
export const lowPhone = { width: 360, height: 560 };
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

/** Opens a page on a new device, which shares no data with other devices. */
export async function openDevice(options: BrowserContextOptions = {}, maker = browser): Promise<Page> {
  const context = await maker.newContext({ viewport: phone, hasTouch: true, locale: 'zh-CN', ...options });
  context.setDefaultTimeout(20_000);
  const page = await context.newPage();
  const complain = (text: string) => complaints.push(`${text} (at ${new URL(page.url()).pathname})`);
  page.on('console', (message) => {
    const isDrivers = message.text().startsWith('[.WebGL-'); // WebGL warnings on machines without a graphics card
    if (['error', 'warning'].includes(message.type()) && !isDrivers) complain(message.text());
  });
  page.on('pageerror', (problem) => complain(String(problem)));
  return page;
}

/** Removes expected errors and warnings, such as those about a network that the road has switched off. */
export const forgive = (expected: RegExp) => (complaints = complaints.filter((text) => !expected.test(text)));

/** The visible page. Covered pages stay in the document, so all look-ups must start here. */
export const shown = (page: Page) => page.locator('.page:visible');

/**
 * Gives the pupil time to see what the last tap has changed. Before that, the app ignores a tap on something new at
 * the same place.
 */
export const look = (page: Page) => page.waitForTimeout(350);

/** Waits until the place for an answer is high enough to read and to hit, and no controls cover its lower edge. */
export const expectSeen = (place: Locator) =>
  expect
    .poll(() =>
      place.evaluate((box) => {
        const { left, width, bottom, height } = box.getBoundingClientRect();
        return {
          isHigh: height >= 44,
          isFree: box.contains(document.elementFromPoint(left + width / 2, bottom - 5)),
        };
      }),
    )
    .toEqual({ isHigh: true, isFree: true });

/** Presses a button twice, as children do. The second press hits what the first one has made appear. */
export async function pressTwice(page: Page, button: Locator) {
  await button.scrollIntoViewIfNeeded();
  await look(page);
  const { x, y, width, height } = (await button.boundingBox())!;
  const press = () => page.touchscreen.tap(x + width / 2, y + height / 2);
  const first = press(); // a busy page is slow to handle it, and must not delay the second press
  await page.waitForTimeout(150);
  await Promise.all([first, press()]);
  await look(page);
}

/** Collects the paths that the home page opens from now on, also those without a page. */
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
