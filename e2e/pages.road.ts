import { test } from 'vitest';
import { address, openDevice, shown } from './support/road.ts';

const login = 'pages/login/login';
const home = 'pages/tabbar/home/index';

test("the address bar, a reload and the browser's back follow the pages", async () => {
  const page = await openDevice();
  const arrive = async (path: string) => {
    await shown(page)
      .and(page.locator(`[data-path="${path}"]`))
      .waitFor();
    await page.waitForURL(`${address}/${path}`);
  };

  await page.goto(`${address}/${login}?from=banner`);
  await arrive(login);
  await page.goBack(); // a page that lies alone leads home
  await arrive(home);
  await page.goBack(); // the home tab leaves the app
  await page.waitForURL('about:blank');

  await page.goto(`${address}/pages/no/such`);
  await arrive(home);
});
