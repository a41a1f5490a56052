import type { Page } from 'playwright-core';
import { pupil } from './pupil.ts';

/** Opens a practice match for a pupil, and returns the milliseconds until each typed letter shows. */
export async function typeLetters(page: Page, address: string) {
  const { stored, createRoom } = await pupil('13900000001', address);
  const game_mode = '拼词竞技|训练模式';
  const query = new URLSearchParams({
    group_info: JSON.stringify(await createRoom({ game_mode })),
    game_mode,
  });
  await page.evaluate((values) => {
    for (const [key, value] of Object.entries(values)) localStorage.setItem(key, JSON.stringify(value));
  }, stored);
  await page.goto(`${address}/pages/games/pcjj/game_pcjj?${query}`);
  await page.getByRole('button', { name: 'Start' }).click();
  await page.getByRole('group', { name: '字母键盘', disabled: false }).waitFor();

  return page.evaluate(async () => {
    const answer = document.querySelector('output')!;
    const times: number[] = [];
    for (const letter of 'abcdefghij') {
      await new Promise((resolve) => requestAnimationFrame(resolve));
      const key = document.querySelector(`button[aria-label="${letter}"]`)!;
      const start = performance.now();
      key.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
      // On a slow machine the time for the answer may be over, and then the letter never shows.
      while (!answer.textContent!.includes(letter) && performance.now() - start < 1000)
        await Promise.resolve();
      times.push(performance.now() - start);
    }
    return times;
  });
}
