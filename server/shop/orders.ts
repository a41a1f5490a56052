import { randomBytes } from 'node:crypto';
import {
  orderStates,
  paymentStates,
  refundStates,
  type OrderRecord,
  type OrderState,
  type PaymentState,
  type RefundRecord,
} from '../../contract/records/order.ts';
import type { Account } from '../accounts/accounts.ts';
import { contestById, type Contest } from '../competition/contests.ts';
import { isSettled, join, turnOf, unsettle } from '../competition/signUps.ts';
import { dateOf, momentOf } from '../dates.ts';
import { Refusal } from '../http/handlers.ts';
import { KeptMap, newId } from '../store/index.ts';
import { entryFee } from './product.ts';

/** An order for an entry fee, paid or not. */
export interface Order {
  user: number;
  event: number;
  requestNo: string;
  record: OrderRecord;
  payment: PaymentState;
  /** The user takes part because of this payment, and not because of an entry code used earlier. */
  isEntry?: boolean;
  /** The number of the user's sign-up for the event that this order pays for. */
  turn?: number;
  /** The latest refund that the user has asked for. */
  refund?: RefundRecord;
}

/** Orders by their `payment_no`. */
const orders = new KeptMap<string, Order>('orders');

function change(order: Order, state: OrderState, more: Partial<Order> = {}) {
  Object.assign(order, more, { record: { ...order.record, order_status: state } });
  orders.set(order.record.payment_no, order);
}

export const stateOf = ({ record }: Order) => record.order_status;

const isForPresentSignUp = (contest: Contest, { user, turn = 0 }: Order) => turnOf(contest, user) === turn;

/** The order can be paid, because the fee was not settled in another way. */
export function isOpen(order: Order) {
  const contest = contestById(order.event);
  return (
    stateOf(order) === orderStates.unpaid &&
    !!contest &&
    !isSettled(contest, order.user) &&
    isForPresentSignUp(contest, order)
  );
}

/** The latest first. Without unpaid orders whose fee was settled in another way. */
export const allOrders = () =>
  [...orders.values()]
    .filter((order) => stateOf(order) !== orderStates.unpaid || isOpen(order))
    .toSorted((one, two) => two.record.id - one.record.id);

export const ordersOf = (user: number) => allOrders().filter((order) => order.user === user);

export const orderOfPayment = (payment_no: unknown) => orders.get(String(payment_no));

/**
 * A pupil has one open order for each event. A second tap or a repeated request gets the same order. If the fee has
 * changed since, the pupil gets a new order, because the old one may be being paid.
 */
export function placeOrder(contest: Contest, { info }: Account, requestNo: string, at = Date.now()) {
  const own = ordersOf(info.id);
  const payment_amount = entryFee.productDetails[0]!.price.toFixed(2);
  const known =
    own.find((order) => requestNo && order.requestNo === requestNo) ??
    own.find(
      (order) =>
        order.event === contest.id && isOpen(order) && order.record.payment_amount === payment_amount,
    );
  if (known) return known;
  const id = newId('orders');
  const payment_no = randomBytes(16).toString('hex');
  const order: Order = {
    user: info.id,
    event: contest.id,
    turn: turnOf(contest, info.id),
    requestNo,
    payment: paymentStates.pending,
    record: {
      id,
      order_no: `${dateOf(at).replaceAll('-', '')}${String(id).padStart(6, '0')}`,
      order_status: orderStates.unpaid,
      order_name: entryFee.productName,
      event_name: contest.name,
      create_time: momentOf(at),
      payment_amount,
      payment_no,
    },
  };
  orders.set(payment_no, order);
  return order;
}

/** Each new attempt to pay resets the state, under the same payment number. */
export const awaitPayment = (order: Order) =>
  change(order, stateOf(order), { payment: paymentStates.pending });

export function cancelPayment(order: Order) {
  if (order.payment === paymentStates.pending)
    change(order, stateOf(order), { payment: paymentStates.cancelled });
}

/** Called when the payment company has received the money. */
export function settleOrder(order: Order) {
  if (stateOf(order) !== orderStates.unpaid) return; // the notification came before
  const isEntry = isOpen(order);
  change(order, orderStates.paid, { payment: paymentStates.paid, isEntry });
  if (isEntry) join(contestById(order.event)!, order.user, { isSettled: true });
}

const longestReason = 500;

export function askForRefund(order: Order, reason: string, at = Date.now()) {
  // The response to the first request was probably lost.
  if (stateOf(order) === orderStates.refunding && order.refund?.refund_desc === reason) return;
  const wasRefused = order.refund?.refund_status === refundStates.rejected;
  if (stateOf(order) !== orderStates.paid && !wasRefused) throw new Refusal('这笔订单现在不能申请退款');
  if (!reason) throw new Refusal('请输入退费原因');
  if (reason.length > longestReason) throw new Refusal(`退费原因最多${longestReason}个字`);
  const refund: RefundRecord = {
    refund_no: `T${dateOf(at).replaceAll('-', '')}${String(newId('refunds')).padStart(6, '0')}`,
    refund_desc: reason,
    refund_amount: order.record.payment_amount,
    refund_status: refundStates.asked,
    created_at: momentOf(at),
  };
  change(order, orderStates.refunding, { refund });
}

function decide(order: Order, state: OrderState, decision: Partial<RefundRecord>) {
  if (stateOf(order) !== orderStates.refunding)
    throw new Refusal('There is no refund request for this order.');
  change(order, state, { refund: { ...order.refund!, ...decision } });
}

/** Pays the money back, and ends the sign-up that it has paid for. */
export function grantRefund(order: Order, at = Date.now()) {
  const time = momentOf(at);
  decide(order, orderStates.completed, {
    refund_status: refundStates.refunded,
    review_time: time,
    success_time: time,
  });
  change(order, stateOf(order), { payment: paymentStates.cancelled });
  const contest = contestById(order.event);
  if (order.isEntry && contest && isForPresentSignUp(contest, order)) unsettle(contest, order.user);
}

export const refuseRefund = (order: Order, review_remark: string, at = Date.now()) =>
  decide(order, orderStates.rejected, {
    refund_status: refundStates.rejected,
    review_remark,
    review_time: momentOf(at),
  });

const { paid, shipped, completed, rejected } = orderStates;

/** The next steps of a paid order, and the states in which each is possible. */
export const steps = {
  send: { to: shipped, from: [paid, rejected] },
  complete: { to: completed, from: [paid, shipped, rejected] },
} satisfies Record<string, { to: OrderState; from: OrderState[] }>;

export function takeStep(order: Order, step: keyof typeof steps) {
  const { to, from } = steps[step];
  if (!(from as OrderState[]).includes(stateOf(order)))
    throw new Refusal('This step is not possible for the order now.');
  change(order, to);
}
