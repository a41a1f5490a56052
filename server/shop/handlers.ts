import type { Prepayment } from '../../contract/records/order.ts';
import type { Account } from '../accounts/accounts.ts';
import { isSeries, type Contest } from '../competition/contests.ts';
import { eventOf } from '../competition/find.ts';
import { checkGrade, checkNotOver, isSettled, join } from '../competition/signUps.ts';
import { numeric, read, text } from '../http/body.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { pageOf } from '../http/query.ts';
import { signedParams } from './company.ts';
import {
  askForRefund,
  awaitPayment,
  isOpen,
  ordersOf,
  orderOfPayment,
  placeOrder,
  type Order,
} from './orders.ts';
import { shopPanel } from './panel.ts';
import { entryFee, offers } from './product.ts';

/** Users can see and pay only their own orders. */
function ownOrder(order: Order | undefined, { info }: Account) {
  if (order?.user !== info.id) throw new Refusal('没有找到这笔订单');
  return order;
}
const orderOf = (id: unknown, user: Account) =>
  ownOrder(
    ordersOf(user.info.id).find(({ record }) => record.id === Number(id)),
    user,
  );

/** True if there is nothing to pay. If the event is free at the moment, the user joins it here. */
function isFree(contest: Contest, user: Account) {
  if (isSettled(contest, user.info.id)) return true;
  checkNotOver(contest);
  checkGrade(contest, user);
  if (offers.freeEvent !== contest.id) return false;
  join(contest, user.info.id, { isSettled: true });
  return true;
}

function prepare(order: Order): Prepayment {
  if (!isOpen(order)) throw new Refusal('这笔订单已经结束，请重新下单');
  awaitPayment(order);
  return { need_pay: true, pay_params: signedParams(order.record.payment_no) };
}

/** Entry fees: their price, their payment and their refund. */
export const shopArea: Area = {
  users: {
    getAppletsProduct({ flag }) {
      if (flag !== entryFee.flag) throw new Refusal('没有找到这个商品');
      return entryFee;
    },

    ajaxCreateGameOrder(sent, user) {
      const { event_id, product_flag, request_no } = read(sent, {
        event_id: text,
        product_flag: text,
        request_no: text,
      });
      if (product_flag !== entryFee.flag) throw new Refusal('没有找到这个商品');
      const contest = eventOf(event_id);
      if (isSeries(contest)) throw new Refusal('请在小程序中报名这场赛事'); // its players have paid when they signed up
      if (isFree(contest, user)) return { need_pay: false, payment_no: '' };
      const order = placeOrder(contest, user, request_no);
      return { ...prepare(order), payment_no: order.record.payment_no };
    },
    tavrAppPrepay({ payment_no }, user) {
      const order = ownOrder(orderOfPayment(payment_no), user);
      return isFree(eventOf(order.event), user) ? { need_pay: false } : prepare(order);
    },
    tavrPaymentStatus: ({ payment_no }, user) => ({
      status: ownOrder(orderOfPayment(payment_no), user).payment,
    }),

    getOrderList(sent, { info }) {
      const asked = read(sent, { page: numeric, limit: numeric, order_status: text });
      const rows = ordersOf(info.id).map(({ record }) => record);
      return pageOf(
        rows.filter(({ order_status }) => !asked.order_status || String(order_status) === asked.order_status),
        asked,
      );
    },

    refundIndex: ({ order_id }, user) => ({ refund: orderOf(order_id, user).refund }),
    applyRefund(sent, user) {
      const { order_id, refund_desc } = read(sent, { order_id: text, refund_desc: text });
      askForRefund(orderOf(order_id, user), refund_desc);
      return null;
    },
  },
  panel: shopPanel,
};
