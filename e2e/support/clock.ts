import type { Page } from 'playwright-core';
import { expect } from 'vitest';

/** The URLs of the requests and connections of each page that have no response yet, by their ids. */
const pending = new WeakMap<Page, Map<string, string>>();

/**
 * Gives a page a fake clock, so that a test need not wait for countdowns. Without `pass`, it runs like a real one.
 */
export async function installClock(page: Page) {
  const open = new Map<string, string>();
  pending.set(page, open);
  const inspector = await page.context().newCDPSession(page);
  inspector.on('Network.requestWillBeSent', ({ requestId, request }) => open.set(requestId, request.url));
  inspector.on('Network.webSocketCreated', ({ requestId, url }) => open.set(requestId, url));
  for (const end of [
    'Network.loadingFinished',
    'Network.loadingFailed',
    'Network.webSocketHandshakeResponseReceived',
    'Network.webSocketClosed',
  ] as const)
    inspector.on(end, ({ requestId }) => open.delete(requestId));
  // The requests of a document that is left get no event for their end.
  inspector.on('Page.frameNavigated', ({ frame }) => frame.parentId || open.clear());
  await Promise.all([inspector.send('Network.enable'), inspector.send('Page.enable')]);
  await page.clock.install();
}

/**
 * Advances the clock of a page in steps of a second, as countdowns tick. The timeouts of requests pass in a moment,
 * too, so each step waits until the page has all its responses.
 */
export async function pass(page: Page, seconds: number) {
  for (let second = 0; second < seconds; second++) {
    await expect.poll(() => [...pending.get(page)!.values()], { timeout: 20_000 }).toEqual([]);
    await page.clock.fastForward(1000);
  }
}
