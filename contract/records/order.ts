import type { Numeric } from './room.ts';

/** Orders, payments and refunds have different numbers for their states. */
export const orderStates = {
  unpaid: 0,
  paid: 1,
  shipped: 2,
  completed: 3,
  refunding: 4,
  rejected: 6,
} as const;
export type OrderState = (typeof orderStates)[keyof typeof orderStates];

export const paymentStates = { pending: 1, paid: 2, failed: 3, cancelled: 4 } as const;
export type PaymentState = (typeof paymentStates)[keyof typeof paymentStates];

export const refundStates = { asked: 0, refunded: 1, failed: 2, closed: 3, rejected: 4 } as const;
export type RefundState = (typeof refundStates)[keyof typeof refundStates];

/** The subject of an entry fee, as the event's card passes it to the checkout. */
export interface OrderParams {
  event_id: Numeric;
  product_flag: string;
  invite_no: string;
  point_id: string;
  phone: string;
}

/** Time and place of the competition, which the checkout shows. */
export interface ExamInfo {
  examTitle: string;
  start_time: string;
  end_time: string;
  address: string;
  province: string;
  city: string;
  area: string;
  address_detail: string;
}

export interface OrderRequest extends OrderParams {
  pay_channel: 'wechat_app';
  /** Requests with the same number create only one order. */
  request_no: string;
}

/** The data for a payment app, signed by the server. */
export interface PaymentParams {
  appid: string;
  partnerid: string;
  prepayid: string;
  package?: string;
  noncestr: string;
  timestamp: Numeric;
  sign: string;
  /** The same data as one text, for Alipay. */
  orderString?: string;
}

/** An order that is free or already paid has no `pay_params`. */
export interface Prepayment {
  need_pay: boolean;
  pay_params?: PaymentParams;
}

export interface OrderRecord {
  id: number;
  order_no: string;
  order_status: OrderState;
  order_name: string;
  event_name: string;
  create_time: string;
  /** In yuan. */
  payment_amount: string;
  payment_no: string;
}

export interface RefundRecord {
  refund_no: string;
  /** The reason that the user gave. */
  refund_desc: string;
  refund_amount: string;
  refund_status: RefundState;
  created_at: string;
  success_time?: string;
  review_remark?: string;
  review_time?: string;
}
