import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { loggedIn } from './support/login.ts';
import { openDevice, shown, tablet } from './support/road.ts';
import { address, desk } from './support/site.ts';

const hub = `${address}/pages/lexicon/vocabulary_index?type=dictionary`;

async function tap(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names) await shown(page).getByRole('button', { name, exact: true }).first().tap();
}

const search = async (page: Page, text: string) => {
  const reply = page.waitForResponse((one) => one.url().includes(`spell=${text}&`));
  await shown(page).getByRole('searchbox').pressSequentially(text);
  await reply;
};

/** Opens the first word of the visible list, and then each next one until the last. */
async function leafThrough(page: Page) {
  await shown(page).locator('.word').first().tap();
  const word = shown(page).locator('article strong');
  const next = shown(page).getByRole('button', { name: 'NEXT' });
  const seen = [await word.textContent()];
  while (await next.isVisible()) {
    await next.tap();
    await expect.poll(() => word.textContent()).not.toBe(seen.at(-1));
    seen.push(await word.textContent());
  }
  return seen;
}

test("a pupil finds a word in the organiser's libraries, opens the next ones and reports an error", async () => {
  const page = await openDevice(await loggedIn('13900000001', address));
  await page.goto(hub);
  await tap(page, /^Orlent官方备赛词库/, /^个人赛冠军词库/, /^小学低年级组/);
  await shown(page).getByText('afternoon').waitFor();

  await tap(page, '核心词汇', 'C');
  await search(page, 'car');
  const words = shown(page).locator('.word');
  await expect.poll(() => words.allTextContents()).toEqual(['核心car', '核心card']);
  expect(await leafThrough(page)).toEqual(['car', 'card']);
  expect(await shown(page).getByText('英译汉').count()).toBe(0);

  await tap(page, '纠错');
  await shown(page).getByText('例句问题').tap();
  await shown(page).getByRole('textbox').fill('这个例句太难了');
  await tap(page, '提交');
  await page.getByText('提交成功').waitFor();
  await shown(page).getByText('Word details').waitFor();
  expect(await desk.read('')).toContain('card (example): 这个例句太难了');

  await tap(page, '返回');
  await expect.poll(() => words.count()).toBe(2);
});

test('a pupil finds a word with its Chinese meaning in other libraries', async () => {
  const page = await openDevice({ ...(await loggedIn('13900000001', address)), viewport: tablet });
  await page.goto(hub);
  await tap(page, /^第三方词库/, /^考试词库/, /^中考词汇/, 'C');
  await search(page, 'cak');
  await expect.poll(() => shown(page).locator('.word').allTextContents()).toEqual(['cake']);
  expect(await leafThrough(page)).toEqual(['cake']);
  await shown(page).getByText('英译汉').waitFor();
  await shown(page).locator('article img').waitFor();
});

test('after a reload, the page of a word from a long list shows this word only', async () => {
  const page = await openDevice(await loggedIn('13900000001', address));
  await page.goto(hub);
  await tap(page, /^Orlent官方备赛词库/, /^个人赛冠军词库/, /^Orlent官方词库/);
  await shown(page).locator('.word', { hasText: 'about' }).tap();
  await shown(page).getByRole('button', { name: 'NEXT' }).waitFor();
  await page.reload();
  await shown(page).locator('article strong', { hasText: 'about' }).waitFor();
  expect(await shown(page).getByRole('button', { name: 'NEXT' }).isVisible()).toBe(false);
  await page.goBack();
  await shown(page).locator('.word').first().waitFor();
});

test('visitors see the libraries and are asked to log in', async () => {
  const page = await openDevice();
  await page.goto(hub);
  await tap(page, /^CET/);
  await shown(page).getByText('因该界面涉及个人信息，请您登录后再使用').waitFor();
});
