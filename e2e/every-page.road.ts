import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { pagePaths } from '../contract/pages.ts';
import { loggedIn } from './support/login.ts';
import { openDevice } from './support/road.ts';
import { address } from './support/site.ts';

const devices = 4;
const patience = 30_000; // busy machines are slow

/** Goes back with the browser's back button, and confirms the page's question. */
async function leave(page: Page, path: string) {
  const open = page.locator(`section[data-path="${path}"]:visible`); // tabs stay in the document
  const yes = open.getByRole('dialog').getByRole('button', { name: /^(是|确定)$/ });
  const end = Date.now() + patience;
  while (Date.now() < end) {
    await page.goBack();
    for (let look = 0; look < 40; look++) {
      if ((await open.count()) === 0 && !page.url().includes(path)) {
        // From a tab, back leaves the app. The browser then shows the page before it.
        await page.locator('section[data-path]:visible').first().waitFor({ timeout: patience });
        return true;
      }
      if (await yes.isVisible()) await yes.tap({ timeout: 2000 }).catch(() => undefined); // the dialog may be closing
      await page.waitForTimeout(50);
    }
  }
  return false;
}

/** Looks for problems with screen readers or small screens. */
async function troubleOn(open: Locator) {
  const main = open.getByRole('main');
  if ((await main.count()) !== 1) return 'does not have one main part';
  if (await open.getByRole('button', { name: /^$/ }).count()) return 'has a button without a name';
  if (await main.evaluate((area) => area.scrollWidth > area.clientWidth)) return 'is wider than its screen';
  return undefined;
}

/** Opens a page by its address only, and returns what is wrong with it. */
async function visit(page: Page, path: string) {
  await page.goto(`${address}/${path}`, { waitUntil: 'commit' });
  const open = page.locator(`section[data-path="${path}"]`);
  const sight = open
    .getByText(/\S/)
    .or(open.locator('img, [role=img], iframe, canvas, video'))
    .filter({ visible: true });
  const isSeen = await sight
    .first()
    .waitFor({ timeout: patience })
    .then(
      () => true,
      () => false,
    );
  if (!isSeen) return `${path} shows nothing`;
  const trouble = await troubleOn(open);
  if (trouble) return `${path} ${trouble}`;
  return (await leave(page, path)) ? undefined : `${path} cannot be left`;
}

test(
  'every page opens by its address, shows content, and can be closed',
  async () => {
    const isLast = (path: string) => path === 'pages/login/login'; // opening it logs the user out
    const left = [...pagePaths.filter(isLast), ...pagePaths.filter((path) => !isLast(path))];
    const faults: string[] = [];
    const walk = async () => {
      const page = await openDevice(await loggedIn('13900000001', address));
      for (let path = left.pop(); path; path = left.pop()) {
        const fault = await visit(page, path);
        if (fault) faults.push(fault);
      }
    };
    await Promise.all(Array.from({ length: devices }, walk));
    expect(faults).toEqual([]);
  },
  8 * 60_000,
);
