/*
 * Spoils a complete address in one or two fields and expects the message for the first fault; an
 * unchanged address gives undefined.
 */
import { expect, test } from 'vitest';
import { missingIn, newAddress } from './address.ts';

const whole = { receiptName: '林', receiptPhone: '13900000001', province: '北京市', receiptAddress: '1号' };

test.each([
  [{}, undefined],
  [{ receiptName: '', receiptPhone: '' }, '请输入收件人姓名'],
  [{ receiptName: ' ' }, '请输入收件人姓名'],
  [{ receiptPhone: '' }, '请输入联系电话'],
  [{ receiptPhone: '12900000001' }, '手机号码格式不正确'],
  [{ province: '', receiptAddress: '' }, '请选择所在地区'],
  [{ receiptAddress: '  ' }, '请输入详细地址'],
])('with %o he reads: %s', (change, text) => {
  // Later spreads win, so the change overrides the complete address.
  expect(missingIn({ ...newAddress(), ...whole, ...change })).toBe(text);
});
