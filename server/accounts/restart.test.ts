import { expect, test } from 'vitest';
import { saved, write } from '../store/disk.ts';

test('accounts stored by an earlier version are updated, and a missing demo account ends no start', async () => {
  const info = { id: 1001, phone: '15600000001', username: '小雨点', classes: '3班' };
  write(['accounts', info.id], { info });
  const teacher = { id: 1002, phone: '13900000009', username: '周老师', classes: '', tavr_teacher: 1 };
  write(['accounts', teacher.id], { info: teacher });
  write(['logins', 'of a missing account'], { userId: 1003, until: Date.now() + 60_000 });
  await saved();
  const { findAccount, latestLogins } = await import('./accounts.ts');
  expect(await (await import('../demo.ts')).openDemo(), 'demo accounts that can be used').toBe(false);
  expect(latestLogins(), 'for the desk').toEqual([]);
  expect(findAccount(info.phone)!.info).toMatchObject({ ...info, classes: '3', area: '' });
  expect(findAccount(teacher.phone)!.info.school_id).toMatch(/\d/);
});
