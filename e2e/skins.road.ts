/*
 * Changes a pupil's costume in the page while a second client saves another field of the same
 * account, then checks that both changes last.
 */
import { expect, test } from 'vitest';
import { loggedIn } from './support/login.ts';
import { pupil } from './support/pupil.ts';
import { openDevice } from './support/road.ts';
import { address } from './support/site.ts';

test("a pupil's costume shows on all devices, and saving it changes no other field", async () => {
  const phone = '13900000006';
  const page = await openDevice(await loggedIn(phone, address));
  await page.goto(`${address}/pages/tabbar/userCenter/dressUp/dressUp`);
  const inUse = page.getByRole('button', { name: '正在使用' });
  expect(await inUse.textContent()).toContain('小Zin超人');

  await page.getByRole('button', { name: '绿巨人' }).tap();
  await page.getByRole('heading', { name: '绿巨人' }).waitFor();
  const { ask, user } = await pupil(phone, address);
  // The page loaded its data before this save. If it sent its whole old record back with the
  // costume, the name 'Tina' would be lost, and the last check would fail.
  await ask('saveUserInfo', { ...user, en_name: 'Tina' }); // at the same time, on another device
  await page.getByText('确定换肤').tap();
  await inUse.filter({ hasText: '绿巨人' }).waitFor();

  await page.reload();
  await inUse.filter({ hasText: '绿巨人' }).waitFor();
  expect(await ask('getUserInfo', undefined)).toMatchObject({ skin: 'll5', en_name: 'Tina' });
});
