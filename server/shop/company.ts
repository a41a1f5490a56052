import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import type { FastifyInstance } from 'fastify';
import { picklist, record, string, union, unknown } from 'valibot';
import type { PaymentParams } from '../../contract/records/order.ts';
import { read, text } from '../http/body.ts';
import { Refusal } from '../http/handlers.ts';
import { KeptMap, keptRecord } from '../store/index.ts';
import { cancelPayment, isOpen, orderOfPayment, settleOrder } from './orders.ts';

/**
 * Plays the payment company. It accepts only payments that the shop has signed, and then notifies the shop. An
 * order counts as paid only after this notification, whatever an app says.
 */
const company = keptRecord('payment company', { key: '', holdsNotices: false, signsWrongly: false });
company.key ||= randomBytes(32).toString('base64url');

/** The payments that the company has received, and whether it has notified the shop. */
const taken = new KeptMap<string, { isTold: boolean }>('money taken');

type Fields = Omit<PaymentParams, 'sign' | 'orderString'>;

function signOf({ appid, partnerid, prepayid, package: kind, noncestr, timestamp }: Fields) {
  const fields = [appid, partnerid, prepayid, kind, noncestr, timestamp];
  return createHmac('sha256', company.key)
    .update(JSON.stringify(fields.map(String)))
    .digest('hex');
}

/** The signed data for a payment app: as fields and as one text. */
export function signedParams(payment_no: string): PaymentParams {
  const fields = {
    appid: 'tavrin',
    partnerid: 'tavrin-shop',
    prepayid: payment_no,
    package: 'Sign=WXPay',
    noncestr: randomBytes(12).toString('hex'),
    timestamp: String(Math.floor(Date.now() / 1000)),
  };
  const signed = { ...fields, sign: company.signsWrongly ? '0' : signOf(fields) };
  return { ...signed, orderString: new URLSearchParams(signed).toString() };
}

function tell(payment_no: string) {
  taken.set(payment_no, { isTold: true });
  settleOrder(orderOfPayment(payment_no)!);
}

/** Gives orders a wrong signature, so that payment apps refuse them. */
export const wrongSignatures = {
  areGiven: () => company.signsWrongly,
  give: (on: boolean) => void (company.signsWrongly = on),
};

export const notices = {
  areHeld: () => company.holdsNotices,
  hold(on: boolean) {
    company.holdsNotices = on;
    if (!on) for (const [payment_no, { isTold }] of taken) if (!isTold) tell(payment_no);
  },
};

function signedOrder(sent: unknown) {
  const fields = typeof sent === 'string' ? Object.fromEntries(new URLSearchParams(sent)) : sent;
  const { sign, ...params } = read(fields, {
    appid: text,
    partnerid: text,
    prepayid: text,
    package: text,
    noncestr: text,
    timestamp: text,
    sign: text,
  });
  const expected = Buffer.from(signOf(params));
  const given = Buffer.from(sign);
  const isOurs = given.length === expected.length && timingSafeEqual(given, expected);
  const order = isOurs && orderOfPayment(params.prepayid);
  if (!order) throw new Refusal('签名错误');
  return order;
}

/** Handles the user's choice in the payment app. */
export function choose(sent: unknown) {
  const { order: signed, choice } = read(sent, {
    order: union([string(), record(string(), unknown())]),
    choice: picklist(['pay', 'cancel']),
  });
  const order = signedOrder(signed);
  const { payment_no } = order.record;
  if (taken.has(payment_no)) return; // a payment is taken once, and cannot be cancelled afterwards
  if (choice === 'cancel') return cancelPayment(order);
  if (!isOpen(order)) throw new Refusal('该订单无需支付');
  taken.set(payment_no, { isTold: false });
  if (!company.holdsNotices) tell(payment_no);
}

export async function payRoutes(app: FastifyInstance) {
  app.post('/servers/pay', async ({ body }) => {
    try {
      choose(body);
      return { code: 200, msg: '', data: null };
    } catch (problem) {
      if (!(problem instanceof Refusal)) throw problem;
      return { code: problem.code, msg: problem.message, data: null };
    }
  });
}
