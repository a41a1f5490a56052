import { orderStates, refundStates } from '../../contract/records/order.ts';
import { accountById } from '../accounts/accounts.ts';
import { contests, isSeries } from '../competition/contests.ts';
import { form, type Field, type Panel } from '../desk/panel.ts';
import { Refusal } from '../http/handlers.ts';
import { notices, wrongSignatures } from './company.ts';
import { allOrders, grantRefund, refuseRefund, stateOf, steps, takeStep, type Order } from './orders.ts';
import { offers } from './product.ts';

const stateNames: Record<Order['record']['order_status'], string> = {
  [orderStates.unpaid]: '待付款 unpaid',
  [orderStates.paid]: '已付款 paid',
  [orderStates.shipped]: '已发货 sent',
  [orderStates.completed]: '已完成 completed',
  [orderStates.refunding]: '申请退款 refund requested',
  [orderStates.rejected]: '退款已驳回 refund refused',
};

const sum = ({ record, user }: Order) =>
  `${record.id} ${accountById(user)?.info.username ?? user} · ${record.event_name} · ¥${record.payment_amount}`;

/** An order with a refund is in the state "completed" too. */
const stateText = (order: Order) =>
  order.refund?.refund_status === refundStates.refunded ? '已退款 refunded' : stateNames[stateOf(order)];

const describe = (order: Order) => {
  const reason = stateOf(order) === orderStates.refunding ? `: ${order.refund!.refund_desc}` : '';
  return `${sum(order)} · ${stateText(order)}${reason} · ${order.record.create_time}`;
};

/** A field to choose an order in one of these states. */
function orderField(states: readonly number[]): Field {
  const fitting = () => allOrders().filter((order) => states.includes(stateOf(order)));
  return {
    label: '订单 Order',
    value: () => String(fitting()[0]?.record.id ?? ''),
    choices: () => fitting().map((order) => [String(order.record.id), sum(order)]),
  };
}

function withOrder(id: string) {
  const order = allOrders().find(({ record }) => record.id === Number(id));
  if (!order) throw new Refusal('This order does not exist.');
  return order;
}

const longest = 40;
const refunding = orderField([orderStates.refunding]);

export const shopPanel: Panel = {
  name: 'shop',
  title: '报名费订单 Entry fees',
  isWide: true,
  /** Orders that wait for the organiser's decision come first. */
  lines: () => {
    const waits = (order: Order) => Number(stateOf(order) === orderStates.refunding);
    const sorted = allOrders().toSorted((one, two) => waits(two) - waits(one));
    const rest = sorted.length - longest;
    return [...sorted.slice(0, longest).map(describe), ...(rest > 0 ? [`… ${rest} more`] : [])];
  },
  controls: {
    grant: form('同意退款 Agree to the refund', { order: refunding }, ({ order }) =>
      grantRefund(withOrder(order)),
    ),
    refuse: form(
      '驳回退款 Refuse the refund',
      { order: refunding, remark: { label: '审核备注 Comment for the pupil' } },
      ({ order, remark }) => refuseRefund(withOrder(order), remark ?? ''),
    ),
    send: form('发货 Send', { order: orderField(steps.send.from) }, ({ order }) =>
      takeStep(withOrder(order), 'send'),
    ),
    complete: form('完成 Complete', { order: orderField(steps.complete.from) }, ({ order }) =>
      takeStep(withOrder(order), 'complete'),
    ),
  },
  more: {
    hold: {
      label: "Delay the payment company's notifications",
      isOn: notices.areHeld,
      turn: notices.hold,
    },
    damage: {
      label: 'Sign new payments wrongly, so that payment apps refuse them',
      isOn: wrongSignatures.areGiven,
      turn: wrongSignatures.give,
    },
    free: form(
      'Make an event free',
      {
        event: {
          label: 'Event without a fee',
          value: () => String(offers.freeEvent),
          choices: () => [
            ['0', '-'],
            ...contests
              .filter((one) => one.hasFee && !isSeries(one))
              .map(({ id, name }): [string, string] => [String(id), name]),
          ],
        },
      },
      ({ event }) => void (offers.freeEvent = Number(event)),
    ),
  },
};
