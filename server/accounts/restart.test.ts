import { expect, test } from 'vitest';
import { saved, write } from '../store/disk.ts';

test('accounts stored by an earlier version are updated', async () => {
  const info = { id: 1001, phone: '15600000001', username: '小雨点', classes: '3班' };
  write(['accounts', info.id], { info });
  const teacher = { id: 1002, phone: '13900000009', username: '周老师', classes: '', tavr_teacher: 1 };
  write(['accounts', teacher.id], { info: teacher });
  await saved();
  const { findAccount } = await import('./accounts.ts');
  await (await import('./demo.ts')).openDemoAccounts();
  expect(findAccount(info.phone)!.info).toMatchObject({ ...info, classes: '3', area: '' });
  expect(findAccount(teacher.phone)!.info.school_id).toMatch(/\d/);
});
