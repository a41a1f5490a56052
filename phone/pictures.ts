import { readFileSync } from 'node:fs';
import { chromium } from 'playwright-core';
import { findBrowser } from '../e2e/support/browser.ts';

/** Draws the app's icon in the middle of yellow squares and saves them. `share` is the icon's part of the width. */
export async function drawPictures(pictures: { path: string; size: number; share: number }[]) {
  const icon = `data:image/svg+xml;base64,${readFileSync('public/icon.svg').toString('base64')}`;
  const browser = await chromium.launch({ executablePath: findBrowser() });
  const page = await browser.newPage();
  for (const { path, size, share } of pictures) {
    await page.setViewportSize({ width: size, height: size });
    await page.setContent(
      `<body style="margin:0;height:100vh;display:grid;place-items:center;background:#fdd52f">
        <img src="${icon}" width="${size * share}">`,
    );
    await page.screenshot({ path });
  }
  await browser.close();
}
