import { expect, test } from 'vitest';
import { loggedIn } from './support/login.ts';
import { openDevice } from './support/road.ts';
import { address, desk } from './support/site.ts';

const gallery = `${address}/pages/index/index`;

test('a player checks in to a school event by phone number and confirms the personal data', async () => {
  const page = await openDevice(await loggedIn('13900000001', address));
  await page.goto(gallery);
  await page.getByRole('button', { name: '签到手机' }).tap();
  const field = page.getByPlaceholder('请输入手机号');
  await field.fill('12900000003');
  await field.press('Enter');
  await page.getByText('请输入正确的手机号！').waitFor();
  await field.fill('13900000003');
  await field.press('Enter');
  await page.getByText('王一诺').waitFor();
  await page.getByRole('button', { name: '确认无误' }).tap();
  await expect.poll(() => desk.read('')).toMatch(/校园拼词挑战赛: \d+ joined, [1-9]\d* checked in/);
});

test('changes in the sound settings are kept', async () => {
  const page = await openDevice(await loggedIn('13900000002', address, { yinyue_volume_status: true }));
  await page.goto(gallery);
  const music = page.getByRole('switch', { name: '音乐' });
  await page.getByRole('button', { name: '设置' }).first().tap();
  await music.tap();
  await page.reload();
  await page.getByRole('button', { name: '设置' }).first().tap();
  expect(await music.getAttribute('aria-checked')).toBe('false');
});
