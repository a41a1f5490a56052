import { chromium, type Browser, type Page } from 'playwright-core';
import { findBrowser } from './support/browser.ts';
import { serverFigures } from './support/classes.ts';
import { roomFigures } from './support/gameRoom.ts';
import { pupil } from './support/pupil.ts';
import { startServer } from './support/server.ts';
import { typeLetters } from './support/typing.ts';

/** The limits of the app. The command prints each figure with its limit, and fails if one is exceeded. */
const limits = {
  'home page: text, style and script over the wire, KB': 200,
  'home page: largest picture on a slow phone, ms': 2500,
  'games hub: text, style and script over the wire, KB': 200,
  'games hub: largest picture on a slow phone, ms': 2500,
  'first game room on a slow processor until it is painted, ms': 500,
  'game room that is left alone, % of a processor': 8,
  'tap until a loaded page is painted, ms': 100,
  'memory kept after opening and closing 100 pages, MB': 1,
  'key of a game until its letter shows, ms': 16,
  'server on a new data folder after 10 s, MB': 600,
  'first word that the server says, ms': 1000,
  'first reading that it scores, ms': 1000,
  'the last score when a class of 40 reads at once, ms': 3000,
};

/** 1.6 Mbit/s download, and a latency of 150 ms. */
const slowLine = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 100_000 };
const slowProcessor = { rate: 4 };

/** Measures the first visit to a page, for a logged-in pupil with a slow phone. */
async function firstVisit(browser: Browser, server: string, path: string) {
  const context = await browser.newContext({ viewport: { width: 375, height: 667 } });
  const { stored } = await pupil('13900000001', server);
  await context.addInitScript((entries) => {
    for (const [key, value] of entries) localStorage.setItem(key, JSON.stringify(value));
    new PerformanceObserver((list) => {
      const last = list.getEntries().at(-1) as PerformanceEntry & { element?: Element };
      if (last.element?.closest('.page')) Object.assign(globalThis, { largest: last.startTime });
    }).observe({ type: 'largest-contentful-paint', buffered: true });
  }, Object.entries(stored));
  const page = await context.newPage();
  const inspector = await context.newCDPSession(page);
  await inspector.send('Network.enable');
  await inspector.send('Network.emulateNetworkConditions', slowLine);
  await inspector.send('Emulation.setCPUThrottlingRate', slowProcessor);
  const kinds = new Map<string, string>();
  let bytes = 0;
  inspector.on('Network.responseReceived', ({ requestId, type }) => kinds.set(requestId, type));
  inspector.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (/Document|Script|Stylesheet/.test(kinds.get(requestId) ?? '')) bytes += encodedDataLength;
  });
  await page.goto(server + path);
  await page.waitForFunction(() => 'largest' in globalThis);
  await page.waitForTimeout(2000); // a larger element may follow
  const largest = await page.evaluate(() => (globalThis as unknown as { largest: number }).largest);
  await context.close();
  return { size: bytes / 1024, largest };
}

/** The best of three visits, because other work on this machine only makes them slower. */
async function firstVisits(browser: Browser, server: string, path: string) {
  const visits = [];
  for (let round = 0; round < 3; round++) visits.push(await firstVisit(browser, server, path));
  return [visits[0]!.size, Math.min(...visits.map(({ largest }) => largest))];
}

/**
 * Opens the login page from the home page's search field and goes back, several times. Returns the time of each
 * opening.
 */
const openAndClose = (page: Page, times: number) =>
  page.evaluate(async (times) => {
    const frame = () => new Promise((resolve) => requestAnimationFrame(resolve));
    const painted = async () => {
      await frame();
      await new Promise((resolve) => setTimeout(resolve));
    };
    const openings: number[] = [];
    for (let round = 0; round < times; round++) {
      const start = performance.now();
      document.querySelector<HTMLElement>('[role="search"]')!.click();
      while (!document.querySelector('[data-path="pages/login/login"]')) await frame();
      await painted();
      openings.push(performance.now() - start);
      while (!location.pathname.endsWith('login')) await frame();
      history.back();
      while (document.querySelector('[data-path="pages/login/login"]')) await frame();
      while (location.pathname.endsWith('login')) await frame();
    }
    return openings;
  }, times);

async function memory(page: Page) {
  const inspector = await page.context().newCDPSession(page);
  await inspector.send('HeapProfiler.collectGarbage');
  const { usedSize } = await inspector.send('Runtime.getHeapUsage');
  return usedSize / 1024 / 1024;
}

const median = (times: number[]) => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)]!;

const ofServer = await serverFigures();
const server = await startServer();
const browser = await chromium.launch({ executablePath: findBrowser() });
try {
  const rooms = await roomFigures(browser, server.address, slowProcessor);
  const page = await browser.newPage({ viewport: { width: 375, height: 667 } });
  // tsx adds calls of this function to the code that we send to the page
  await page.addInitScript('globalThis.__name = (value) => value');
  const visits = [
    ...(await firstVisits(browser, server.address, '/')),
    ...(await firstVisits(browser, server.address, '/pages/games/index')),
  ];

  await page.goto(server.address, { waitUntil: 'networkidle' });
  await openAndClose(page, 5); // loads the page and warms up
  const openings = await openAndClose(page, 20);
  const before = await memory(page);
  await openAndClose(page, 100);
  const growth = (await memory(page)) - before;

  const letters = await typeLetters(page, server.address);

  const figures = [...visits, ...rooms, median(openings), growth, median(letters), ...ofServer];
  Object.entries(limits).forEach(([what, limit], index) => {
    const kept = figures[index]! <= limit;
    console.log(`${kept ? 'ok  ' : 'OVER'}  ${what}: ${figures[index]!.toFixed(1)} (limit ${limit})`);
    if (!kept) process.exitCode = 1;
  });
} finally {
  await browser.close();
  await server.stop();
}
