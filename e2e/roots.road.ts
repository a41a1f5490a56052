import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { loggedIn } from './support/login.ts';
import { openDevice, shown } from './support/road.ts';
import { address } from './support/site.ts';

const button = (page: Page, name: string | RegExp) => shown(page).getByRole('button', { name }).first();

async function tap(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names) await button(page, name).tap();
}

/** Gives one answer to each question. Without a text, the pupil skips the question. */
async function answer(page: Page, ...answers: (string | RegExp)[]) {
  for (const [index, text] of answers.entries()) {
    await shown(page)
      .getByText(`${index + 1} / 5`)
      .waitFor();
    if (text) await tap(page, text);
    await tap(page, '提交答案');
    await shown(page)
      .getByText(text ? '✅ 回答正确' : '❌ 错误，正确答案：')
      .waitFor();
    await tap(page, /^(下一题|完成训练)$/);
  }
}

test('a pupil who has mastered all words of a level opens the next one, and not for other pupils', async () => {
  const page = await openDevice(await loggedIn('13900000001', address));
  await page.goto(`${address}/pages/dome2/l8_dome`);
  await tap(page, /数字词根/, /第 1 关/, /^mono- 单一/);
  const second = button(page, /Level2/);
  await second.tap();
  await page.getByText('需完成上一级单词解锁').waitFor();

  const clip = page.waitForResponse(/monologue-sentence\.mp3/);
  await shown(page).getByRole('button', { name: '播放例句朗读' }).first().tap();
  expect((await clip).ok()).toBe(true);

  await tap(page, 'monologue', '进入单词专项训练');
  await answer(page, '单一', /mono-/, /独白/, /演员/, '');
  await shown(page).getByText('得分：4 / 5').waitFor();
  await tap(page, '学习同层级下一个单词', '进入单词专项训练');
  await answer(page, '单一', /mono-/, /垄断/, '', '');
  await tap(page, '学习同层级下一个单词');

  await expect.poll(() => second.innerText()).toContain('点击展开/收起');
  expect(await shown(page).locator('article').getByText('✅').count()).toBe(2);
  await second.tap();
  await button(page, 'monotonous').waitFor();
  await page.goBack();
  await shown(page).getByText('数字词根 - 第一关').waitFor();

  const other = await openDevice(await loggedIn('13900000002', address));
  await other.goto(`${address}/pages/dome2/rootLearn?root=mono-`);
  await expect.poll(() => button(other, /Level2/).innerText()).toContain('🔒 完成Level1解锁');
});

test('a root that Latin and Greek share opens with the Latin one', async () => {
  const page = await openDevice(await loggedIn('13900000001', address));
  await page.goto(`${address}/pages/dome2/rootList`);
  await tap(page, /^tri- 三/);
  await shown(page).getByText('三个、三（中高考核心必考含义）').waitFor();
});

test('a pupil connects word roots with their meanings', async () => {
  const page = await openDevice(await loggedIn('13900000001', address));
  await page.goto(`${address}/pages/dome2/unitTest`);
  await answer(page, /单一/, 'uni+form');
  for (const pair of ['uni- 二', '一 uni-', 'bi- 二', 'tri- 三', 'mono- 一', 'di- 二'])
    for (const name of pair.split(' ')) await shown(page).getByRole('button', { name, exact: true }).tap();

  const ends = () =>
    shown(page)
      .locator('line')
      .evaluateAll((lines) =>
        lines.map((line) => ['x1', 'y1', 'x2', 'y2'].map((name) => Number(line.getAttribute(name)))),
      );
  expect(await ends()).toHaveLength(5);
  for (const [x1, y1, x2, y2] of await ends()) expect(x1! > 50 && x2! > x1! && y1! > 0 && y2! > 0).toBe(true);
  await tap(page, '提交答案');
  await shown(page).getByText('✅ 回答正确').waitFor();
});

test('the tile game can be lost and won', async () => {
  const page = await openDevice(await loggedIn('13900000001', address));
  await page.goto(`${address}/pages/dome2/esportWordTraining/esportHome`);
  await tap(page, /爆了个词/);
  const cards = shown(page).locator('.board button');
  const slots = shown(page).locator('li:has(*)');
  const message = shown(page).getByRole('dialog');

  /** Takes free cards, one after the other, until the game ends. */
  async function play(prepare: () => Promise<unknown>) {
    while (!(await message.isVisible())) {
      await prepare();
      const left = await cards.count();
      const held = await slots.count();
      await shown(page).locator('.board [aria-disabled=false]').first().dispatchEvent('click');
      if (held < 7) await expect.poll(() => cards.count()).toBe(left - 1);
    }
  }
  await expect.poll(() => cards.count()).toBe(22);
  await play(async () => undefined);
  await message.getByText('暂存区已满，游戏失败！').waitFor();
  await page.touchscreen.tap(10, 650);
  await play(() => tap(page, '移出'));
  await message.getByText('🎉恭喜通关，卡片全部消除！').waitFor();
  await tap(page, '重新开始');
  await expect.poll(() => cards.count()).toBe(22);
});
