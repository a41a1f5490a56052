import { orderStates, refundStates, type OrderRecord, type RefundRecord } from '@contract/records/order.ts';
import type { DetailRow } from '@/widgets/DetailList.vue';

const { unpaid, paid, shipped, completed, refunding, rejected } = orderStates;

/** The tabs above the list of orders, each with the state that it filters by. */
export const tabs = [
  { id: 'all', name: '全部' },
  { id: 'unpaid', name: '待付款', state: unpaid },
  { id: 'paid', name: '已付款', state: paid },
  { id: 'shipped', name: '已发货', state: shipped },
  { id: 'completed', name: '已完成', state: completed },
  { id: 'refunding', name: '退款中', state: refunding },
];

const stateNames: Record<number, string> = {
  [unpaid]: '待付款',
  [paid]: '已支付',
  [shipped]: '已发货',
  [completed]: '已完成',
  [refunding]: '退款中',
  [rejected]: '已驳回',
};

/** Servers send the state as a number or as text. */
export const stateOf = ({ order_status }: OrderRecord) => Number(order_status);
export const stateName = (order: OrderRecord) => stateNames[stateOf(order)] ?? '未知状态';

const buttons: Record<number, string> = { [paid]: '退款', [completed]: '查看详情', [refunding]: '查看详情' };
export const buttonOf = (order: OrderRecord) => buttons[stateOf(order)];

const hints: Record<number, string> = {
  [unpaid]: '还没有付款，点这里继续支付',
  [rejected]: '退款没有通过，点这里看原因',
};
export const hintOf = (order: OrderRecord) => hints[stateOf(order)];

const refundNames: Record<number, string> = {
  [refundStates.asked]: '退款中',
  [refundStates.refunded]: '退款成功',
  [refundStates.failed]: '退款失败',
  [refundStates.closed]: '退款关闭',
  [refundStates.rejected]: '退款被拒绝',
};

export const orderRows = (order: OrderRecord): DetailRow[] => [
  ['订单号：', order.order_no],
  ['订单类型：', '普通订单'],
  ['赛事名称：', order.event_name || undefined],
  ['产品名称：', order.order_name],
  ['订单时间：', order.create_time],
];

export function refundRows(refund: RefundRecord): DetailRow[] {
  const told = (value?: string) => value || '--';
  const ifRefunded = (value?: string) =>
    Number(refund.refund_status) === refundStates.refunded ? told(value) : undefined;
  return [
    ['退款编号：', told(refund.refund_no)],
    ['退款原因：', told(refund.refund_desc)],
    ['退款金额：', ifRefunded(refund.refund_amount && `¥ ${refund.refund_amount}`)],
    ['申请时间：', told(refund.created_at)],
    ['退款时间：', ifRefunded(refund.success_time)],
    ['退款状态：', told(refundNames[refund.refund_status])],
    ['审核备注：', refund.review_remark || undefined],
    ['审核时间：', refund.review_time || undefined],
  ];
}
