import type { Page } from 'playwright-core';
import { openDevice, shown } from './road.ts';

/** A photo of a code on the server's desk, as if it was shown on a second screen. */
export async function photoOf(server: string, label: string, type: 'png' | 'jpeg' = 'png') {
  const screen = await openDevice({ viewport: { width: 1000, height: 900 } });
  await screen.goto(`${server}/desk`);
  await screen.getByText(label, { exact: true }).click();
  return screen.locator('details[open] figure').screenshot({ type });
}

/** Opens the scanner and chooses a picture from the album. */
export async function scan(page: Page, picture: Buffer) {
  const home = shown(page);
  await home.getByRole('button', { name: '扫一扫' }).tap();
  const consent = home.getByRole('button', { name: '同意' });
  const album = page.getByRole('button', { name: '从相册选择' });
  await consent.or(album).waitFor();
  if (await consent.isVisible()) await consent.tap();
  const chooser = page.waitForEvent('filechooser');
  await album.tap();
  await (await chooser).setFiles({ name: 'code.png', mimeType: 'image/png', buffer: picture });
}
