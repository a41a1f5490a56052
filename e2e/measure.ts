import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { chromium, type Page } from 'playwright-core';
import { findBrowser } from './support/browser.ts';
import { startServer } from './support/server.ts';
import { typeLetters } from './support/typing.ts';

/** What the app must keep. The command prints each figure beside its limit and fails when one is over it. */
const limits = {
  'script and style of the first load, KB gzipped': 200,
  'tap until a loaded page is painted, ms': 100,
  'memory kept after opening and closing 100 pages, MB': 1,
  'key of a game until its letter shows, ms': 16,
};

const dist = process.env.DIST ?? 'dist';

async function firstLoad(page: Page, address: string) {
  const files = new Set<string>();
  page.on('response', (reply) => {
    const { pathname } = new URL(reply.url());
    if (/\.(js|css)$/.test(pathname)) files.add(pathname);
  });
  await page.goto(address, { waitUntil: 'networkidle' });
  const sizes = [...files].map((path) => gzipSync(readFileSync(join(dist, path))).length);
  return sizes.reduce((sum, size) => sum + size, 0) / 1024;
}

/** Opens the login page from the home page's search field and goes back, and tells how long each opening took. */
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

const server = await startServer();
const browser = await chromium.launch({ executablePath: findBrowser() });
try {
  const page = await browser.newPage({ viewport: { width: 375, height: 667 } });
  await page.addInitScript('globalThis.__name = (value) => value'); // tsx marks the functions that we send over
  const size = await firstLoad(page, server.address);

  await openAndClose(page, 5); // loads the page and warms up
  const openings = await openAndClose(page, 20);
  const before = await memory(page);
  await openAndClose(page, 100);
  const growth = (await memory(page)) - before;

  const letters = await typeLetters(page, server.address);

  const figures = [size, median(openings), growth, median(letters)];
  Object.entries(limits).forEach(([what, limit], index) => {
    const kept = figures[index]! <= limit;
    console.log(`${kept ? 'ok  ' : 'OVER'}  ${what}: ${figures[index]!.toFixed(1)} (limit ${limit})`);
    if (!kept) process.exitCode = 1;
  });
} finally {
  await browser.close();
  await server.stop();
}
