import type { Page } from 'playwright-core';
import { shown } from './road.ts';

/**
 * Opens rows of a pupil's track, one after the other, down to the answers. Competitions are tab 0, training is
 * tab 1.
 */
export async function lookBack(page: Page, tab: 0 | 1, ...rows: string[]) {
  await page.goto(`${new URL(page.url()).origin}/pages/myTrajectory/training-track?tab=${tab}`);
  for (const row of rows) await shown(page).getByRole('button', { name: row }).first().tap();
}
