import { expect, test } from 'vitest';
import type { OrderRecord, RefundRecord } from '@contract/records/order.ts';
import { buttonOf, refundRows, stateName } from './orders.ts';

test.each([
  [0, '待付款', undefined],
  ['1', '已支付', '退款'],
  [2, '已发货', undefined],
  [3, '已完成', '查看详情'],
  ['4', '退款中', '查看详情'],
  [5, '未知状态', undefined],
  [6, '已驳回', undefined],
])('an order in state %s is "%s" and offers %s', (order_status, name, button) => {
  const order = { order_status } as OrderRecord;
  expect([stateName(order), buttonOf(order)]).toEqual([name, button]);
});

test('a refund shows its amount once the money has been returned', () => {
  const refund = {
    refund_no: 'T1',
    refund_desc: '',
    refund_amount: '98.00',
    refund_status: 0,
    created_at: '',
  };
  const told = (more: object) =>
    refundRows({ ...refund, ...more } as RefundRecord).filter(([, value]) => value !== undefined);
  expect(told({}).map(([, value]) => value)).toEqual(['T1', '--', '--', '退款中']);
  expect(told({ refund_status: 1, success_time: '2027-01-03' })).toContainEqual(['退款金额：', '¥ 98.00']);
});
