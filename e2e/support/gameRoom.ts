import type { Browser, Page } from 'playwright-core';
import { gamePath } from '../../contract/games.ts';
import { pupil } from './pupil.ts';

/** Length of one cycle of the idle bee, in seconds. It moves for a third of this time. */
const idleCycle = 16.2;

/** Opens the list of rooms, for a pupil who has never been in a game room. */
async function openLobby(browser: Browser, server: string) {
  const context = await browser.newContext({ viewport: { width: 375, height: 667 } });
  const { stored } = await pupil('13900000001', server);
  await context.addInitScript((entries) => {
    for (const [key, value] of entries) localStorage.setItem(key, JSON.stringify(value));
  }, Object.entries(stored));
  const page = await context.newPage();
  await page.goto(`${server}/${gamePath('pcjj', 'find_room')}`);
  await page.getByText('房间号').first().waitFor();
  await page.waitForLoadState('networkidle');
  return page;
}

/** Taps on the first room of the list. Returns the milliseconds until the room is painted. */
const enterRoom = (page: Page) =>
  page.evaluate(async () => {
    const start = performance.now();
    document.querySelector<HTMLElement>('button.room')!.click();
    while (!document.querySelector('.scene')) await new Promise(requestAnimationFrame);
    await new Promise(requestAnimationFrame);
    return performance.now() - start;
  });

/** Processor time that all processes of a browser have used so far, in seconds. */
async function workOf(browser: Browser) {
  const inspector = await browser.newBrowserCDPSession();
  const { processInfo } = await inspector.send('SystemInfo.getProcessInfo');
  await inspector.detach();
  return processInfo.reduce((sum, { cpuTime }) => sum + cpuTime, 0);
}

/**
 * Measures a game room on a slow phone: the milliseconds until it opens for the first time (the best of three),
 * and the percentage of a processor that it uses while the player does nothing. The browser must show nothing
 * else.
 */
export async function roomFigures(browser: Browser, server: string, slowProcessor: { rate: number }) {
  const openings: number[] = [];
  for (let round = 0; round < 3; round++) {
    const page = await openLobby(browser, server);
    const inspector = await page.context().newCDPSession(page);
    await inspector.send('Emulation.setCPUThrottlingRate', slowProcessor);
    openings.push(await enterRoom(page));
    await page.context().close();
  }
  const page = await openLobby(browser, server);
  await enterRoom(page);
  await page.waitForTimeout(3000);
  const before = await workOf(browser);
  await page.waitForTimeout(idleCycle * 1000);
  const work = (await workOf(browser)) - before;
  await page.context().close();
  return [Math.min(...openings), (work / idleCycle) * 100];
}
