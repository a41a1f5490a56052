import { demoAccount } from '../accounts/demo.ts';
import { contestById } from '../competition/contests.ts';
import { entryOf, showAtHome } from '../competition/signUps.ts';
import { addDays, dateOf, noonOf } from '../dates.ts';
import { keptRecord } from '../store/index.ts';
import { askForRefund, grantRefund, placeOrder, refuseRefund, settleOrder, takeStep } from './orders.ts';

/** The time at which the demo pupil's parents order and pay. */
const evening = (daysAgo: number) => noonOf(addDays(dateOf(Date.now()), -daysAgo)) + 8.2 * 3600_000;

const events = [308, 309, 310, 311, 312, 313, 314];

const order = (event: number, daysAgo: number) =>
  placeOrder(contestById(event)!, demoAccount(1)!, '', evening(daysAgo));

function pay(event: number, daysAgo: number) {
  const paid = order(event, daysAgo);
  settleOrder(paid);
  return paid;
}

function payBack(event: number, daysAgo: number, reason: string) {
  const paid = pay(event, daysAgo);
  askForRefund(paid, reason, evening(daysAgo - 1));
  grantRefund(paid, evening(daysAgo - 2));
}

/**
 * Orders in every state, made by the same steps as real ones. The events are ones that the pupil has not joined
 * yet.
 */
function layOrders() {
  payBack(308, 64, '比赛当天要参加学校的合唱演出');
  payBack(309, 58, '孩子感冒了，先不参加');
  payBack(313, 51, '报错了赛场');
  payBack(314, 47, '周末临时要出门');
  const done = pay(310, 40);
  takeStep(done, 'send');
  takeStep(done, 'complete');
  takeStep(pay(308, 23), 'send');
  const refused = pay(309, 16);
  askForRefund(refused, '想换到下一场', evening(14));
  refuseRefund(refused, '报名已截止，名额无法转让，如有疑问请联系赛点老师', evening(13));
  askForRefund(pay(314, 9), '和期末考试时间冲突', evening(3));
  pay(313, 5);
  order(311, 2);
  order(312, 1);
}

const demo = keptRecord('demo orders', { isLaid: false });

/** Creates the orders of a demo pupil. The pupil's home page shows the same event as before. */
export function layDemoOrders() {
  if (demo.isLaid || !events.every(contestById)) return;
  const pupil = demoAccount(1)!;
  const shown = entryOf(pupil);
  layOrders();
  if (shown) showAtHome(pupil.info.id, shown.id);
  demo.isLaid = true;
}
