import { expect, onTestFinished, test } from 'vitest';
import type { EventDetails } from '../../contract/records/event.ts';
import {
  orderStates,
  paymentStates,
  refundStates,
  type OrderRecord,
  type PaymentParams,
  type Prepayment,
  type RefundRecord,
} from '../../contract/records/order.ts';
import { findAccount, openSession } from '../accounts/accounts.ts';
import { competitionAreas } from '../competition/index.ts';
import { entryOf } from '../competition/signUps.ts';
import { tryAreas } from '../http/testing.ts';
import { choose } from './company.ts';
import { layDemoOrders } from './demo.ts';
import { shopArea } from './handlers.ts';
import { entryFee } from './product.ts';

const { call, press, desk } = tryAreas(...competitionAreas, shopArea);

/** A pupil, with the requests that the app sends for an event's fee. */
function parentOf(phone: string, event_id = 307) {
  const account = findAccount(phone)!;
  const { token } = openSession(account);
  const ask = async <Data>(...[name, data]: Parameters<typeof call>) => {
    const reply = await call(name, data, token);
    return reply as { code: number; msg: string; data: Data };
  };
  let presses = 0;
  return {
    account,
    ask,
    order: (more: object = {}) =>
      ask<Prepayment & { payment_no: string }>('ajaxCreateGameOrder', {
        event_id,
        product_flag: 'tavr_match_kelt_tour',
        invite_no: '',
        point_id: '',
        phone,
        pay_channel: 'wechat_app',
        request_no: `${phone} ${presses++}`,
        ...more,
      }),
    status: async (payment_no: string) =>
      (await ask<{ status: number }>('tavrPaymentStatus', { payment_no, sync: 1 })).data?.status,
    isIn: async () => (await ask<EventDetails>('getAjaxInfo', { event_id })).data.jiaofei_status === 1,
    orders: async (order_status?: string) =>
      (await ask<OrderRecord[]>('getOrderList', { page: 1, limit: 50, order_status })).data,
    refund: async (order_id: number) =>
      (await ask<{ refund: RefundRecord }>('refundIndex', { order_id })).data.refund,
  };
}

const pay = (order: PaymentParams | string | undefined) => choose({ order, choice: 'pay' });

test('a fee is paid once, even after repeated taps, and paid back when the desk agrees', async () => {
  const { order, status, isIn, orders, refund, ask } = parentOf('13900000002');
  const [one, two] = [await order(), await order()];
  expect(one.data.payment_no, 'another press').toBe(two.data.payment_no);
  expect(one.data.payment_no).toMatch(/^[0-9a-f]{32}$/);
  const { payment_no } = one.data;
  expect(await status(payment_no)).toBe(paymentStates.pending);

  choose({ order: one.data.pay_params, choice: 'cancel' });
  expect(await status(payment_no)).toBe(paymentStates.cancelled);
  const later = await ask<Prepayment>('tavrAppPrepay', { payment_no });
  expect(await status(payment_no), 'the next try').toBe(paymentStates.pending);
  expect([await isIn(), (await orders()).map(({ order_status }) => order_status)]).toEqual([
    false,
    [orderStates.unpaid],
  ]);

  pay(later.data.pay_params!.orderString);
  pay(two.data.pay_params); // the other sheet is still open
  choose({ order: one.data.pay_params, choice: 'cancel' });
  expect([await status(payment_no), await isIn()]).toEqual([paymentStates.paid, true]);
  expect((await order()).data).toMatchObject({ need_pay: false });
  expect((await ask('tavrAppPrepay', { payment_no })).data).toEqual({ need_pay: false });
  const [paid, ...others] = await orders('1');
  expect(paid).toMatchObject({ payment_amount: '98.00', event_name: '徐汇少儿拼词巡回赛' });
  expect(others).toEqual([]);

  const order_id = paid!.id;
  const apply = (refund_desc: string) => ask('applyRefund', { order_id, refund_desc });
  expect((await apply('')).msg).toBe('请输入退费原因');
  await apply('生病了');
  const { refund_no } = await refund(order_id);
  expect((await apply('生病了')).code, 'the response was lost').toBe(200);
  expect((await apply('不想参加了')).code, 'one at a time').not.toBe(200);
  expect(await refund(order_id)).toMatchObject({ refund_no, refund_desc: '生病了' });
  expect([await isIn(), (await orders())[0]!.order_status]).toEqual([true, orderStates.refunding]);
  await press('shop/refuse', { order: String(order_id), remark: '请补充说明' });
  expect(await refund(order_id)).toMatchObject({
    refund_status: refundStates.rejected,
    review_remark: '请补充说明',
  });
  expect((await orders())[0]!.order_status).toBe(orderStates.rejected);
  await apply('医生建议休息');
  await press('shop/grant', { order: String(order_id) });
  expect(await refund(order_id)).toMatchObject({
    refund_status: refundStates.refunded,
    refund_amount: '98.00',
  });
  expect([await isIn(), (await orders())[0]!.order_status]).toEqual([false, orderStates.completed]);
  expect(await status(payment_no), 'the money is back').toBe(paymentStates.cancelled);
  expect((await order()).data.payment_no, 'the pupil may sign up again').not.toBe(payment_no);
});

test('an order is paid only after the payment company has notified the shop', async () => {
  const { order, status, isIn, orders } = parentOf('13900000003');
  await press('shop/hold', { on: 'true' });
  const { payment_no, pay_params } = (await order()).data;
  pay(pay_params);
  expect([await status(payment_no), await isIn()]).toEqual([paymentStates.pending, false]);
  const again = (await order()).data;
  expect(again.payment_no).toBe(payment_no);
  pay(again.pay_params);
  choose({ order: again.pay_params, choice: 'cancel' });
  expect(await status(payment_no), 'a payment cannot be cancelled').toBe(paymentStates.pending);
  await press('shop/hold', { on: 'false' });
  expect([await status(payment_no), await isIn(), (await orders()).length]).toEqual([
    paymentStates.paid,
    true,
    1,
  ]);
});

test('an entry code also settles the fee: the open order can no longer be paid and leaves the list', async () => {
  const { order, orders, ask, isIn } = parentOf('13900000004');
  const { pay_params, payment_no } = (await order()).data;
  const ticket_no = await desk('events?code=307');
  await ask('unlockCodeProduct', { ticket_no, invite_no: 'YQ307' });
  expect(() => pay(pay_params)).toThrow('该订单无需支付');
  expect((await ask('tavrAppPrepay', { payment_no })).data).toEqual({ need_pay: false });
  expect([await orders(), await isIn()]).toEqual([[], true]);
});

test('an event can be made free', async () => {
  const { order, orders, isIn } = parentOf('13900000004', 308);
  await press('shop/free', { event: '308' });
  expect((await order()).data).toMatchObject({ need_pay: false });
  await press('shop/free', { event: '0' });
  expect([await isIn(), await orders()]).toEqual([true, []]);
});

test('users can neither see, pay nor refund orders of others, nor pay for events that are closed to them', async () => {
  const [owner, other] = [parentOf('13900000005'), parentOf('13900000006')];
  const { payment_no, pay_params } = (await owner.order()).data;
  expect(await other.status(payment_no)).toBeUndefined();
  const [{ id: order_id } = { id: 0 }] = await owner.orders();
  for (const reply of [
    await other.ask('tavrAppPrepay', { payment_no }),
    await other.ask('refundIndex', { order_id }),
    await other.ask('applyRefund', { order_id, refund_desc: '退款' }),
    await other.order({ product_flag: 'something cheaper' }),
    await other.order({ event_id: 9999 }),
  ])
    expect(reply).toMatchObject({ code: expect.not.toSatisfy((code: number) => code === 200), data: null });
  expect(await other.orders()).toEqual([]);

  for (const forged of [{ ...pay_params!, sign: '0'.repeat(64) }, { ...pay_params!, prepayid: 'other' }, ''])
    expect(() => pay(forged)).toThrow('签名错误');
  expect(() => choose({ order: pay_params, choice: 'settle' })).toThrow();
  expect(await owner.isIn()).toBe(false);

  const { info } = other.account;
  const { grade } = info;
  info.grade = '9';
  expect(await other.order({ event_id: 301 })).toMatchObject({ msg: '您的年级不在本场赛事的参赛范围内' });
  info.grade = grade;
});

test('after a refund the home page shows another event that was joined, and the desk counts one pupil less', async () => {
  const { order, orders, ask } = parentOf('13900000006', 310);
  const home = async () => (await ask<{ event?: { id: number } }>('getMyEventEntry')).data.event?.id;
  const joined = async () => Number(/310 .*: (\d+) joined/.exec(await desk('events'))![1]);
  const before = await joined();
  await ask('addPointUser', { code: 'XY2305' });
  await ask('addPointUser', { code: 'XY2310' }); // the app sends this when the pupil opens the card of the event
  expect(await joined()).toBe(before);
  pay((await order()).data.pay_params);
  expect([await home(), await joined()]).toEqual([310, before + 1]);
  const order_id = (await orders())[0]!.id;
  await ask('applyRefund', { order_id, refund_desc: '生病了' });
  await press('shop/grant', { order: String(order_id) });
  expect([await home(), await joined()]).toEqual([305, before]);
});

test('the demo pupil has more than a page of orders, in every state, and the event of his home page', async () => {
  layDemoOrders();
  const { orders, account } = parentOf('13900000001');
  const found = await orders();
  expect(found.length).toBeGreaterThan(10);
  expect(new Set(found.map(({ order_status }) => order_status))).toEqual(new Set(Object.values(orderStates)));
  expect(found.map(({ create_time }) => create_time)).toEqual(
    found
      .map(({ create_time }) => create_time)
      .toSorted()
      .toReversed(),
  );
  expect(entryOf(account)?.id).toBe(301);
});

test('an order keeps its price when the fee changes, and the pupil gets a new order', async () => {
  const { order, orders, isIn, refund, ask } = parentOf('13900000006', 311);
  const detail = entryFee.productDetails[0]!;
  const { price } = detail;
  onTestFinished(() => void (detail.price = price));
  const older = (await order({ request_no: '' })).data;
  detail.price = 128;
  const newer = (await order({ request_no: '' })).data;
  expect((await order({ request_no: '' })).data.payment_no).toBe(newer.payment_no);
  const unpaid = await orders(String(orderStates.unpaid));
  expect(unpaid.map(({ payment_amount }) => payment_amount)).toEqual(['128.00', '98.00']);

  // Both payments were begun before the first one was known to the shop.
  await press('shop/hold', { on: 'true' });
  for (const { pay_params } of [older, newer]) pay(pay_params);
  await press('shop/hold', { on: 'false' });
  const [second] = await orders();
  await ask('applyRefund', { order_id: second!.id, refund_desc: '付了两次' });
  await press('shop/grant', { order: String(second!.id) });
  expect(await refund(second!.id)).toMatchObject({ refund_amount: '128.00' });
  expect(await isIn(), 'because of the other payment').toBe(true);
});
