import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { loggedIn } from './support/login.ts';
import { forgive, openDevice, shown } from './support/road.ts';
import { address, desk } from './support/site.ts';

/** A user who pays the fee of an event and looks at the orders. */
async function parentOf(phone: string) {
  const page: Page = await openDevice(await loggedIn(phone, address));
  const screen = shown(page);
  const tap = (name: string | RegExp) => screen.getByRole('button', { name }).first().tap();
  const orders = screen.getByRole('button', { name: /订单号/ });
  return {
    page,
    screen,
    tap,
    openCard: () => page.goto(`${address}/pages/esports/integrala_game_exam_info?event_id=307`),
    async openCheckout() {
      await tap('比赛报名');
      for (const name of ['确认无误', '确认无误', '缴费解锁']) await tap(name);
      await screen.getByRole('button', { name: '立即支付 ¥98.00' }).waitFor();
    },
    /** Presses a button of the payment app. */
    sheet: (name: string, provider = '微信支付') =>
      page.getByRole('dialog', { name: provider }).getByRole('button', { name, exact: true }).tap(),
    /** Checks the text of a dialog and closes it. */
    async answer(text: string) {
      const dialog = page.getByRole('dialog').filter({ hasText: text });
      await dialog.getByRole('button', { name: '确定' }).tap();
      await dialog.waitFor({ state: 'detached' });
    },
    /** Opens the only order, and checks its state. */
    async openOrder(state: string) {
      await page.goto(`${address}/pages/tabbar/userCenter/orders/orders`);
      await orders.filter({ hasText: state }).waitFor();
      expect(await orders.count()).toBe(1);
      await orders.tap();
      await screen.getByText('产品名称：').waitFor();
    },
  };
}

test('a fee is paid from the event card, and paid back when the desk agrees', async () => {
  const { page, screen, tap, openCard, openCheckout, sheet, answer, openOrder } =
    await parentOf('13900000002');
  await openCard();
  await openCheckout();
  await tap(/立即支付/);
  await sheet('取消');
  await answer('已取消支付');
  await openCheckout();
  await screen.getByRole('radio', { name: '支付宝' }).tap();
  await tap(/立即支付/);
  await page.getByText('支付宝支付开发中').waitFor();
  await screen.getByRole('radio', { name: '微信支付' }).tap();
  await tap(/立即支付/);
  await sheet('支付');
  await screen.getByText('感谢您的支付').waitFor();
  await tap('返回上一页');
  await screen.getByRole('button', { name: '比赛开始' }).waitFor();

  const askForRefund = async (reason: string) => {
    await screen.getByPlaceholder('点击输入退费原因').fill(reason);
    await tap('申请退款');
    await screen.getByRole('button', { name: /退款中/ }).waitFor(); // the list updates by itself
  };
  await openOrder('已支付');
  await askForRefund('孩子生病了');
  await desk.press('shop/refuse', { remark: '请附上原因' });
  await openOrder('已驳回');
  await screen.getByText('请附上原因').waitFor();
  await askForRefund('医生建议休息两周');
  await openCard();
  await screen.getByRole('button', { name: '比赛开始' }).waitFor();
  await desk.press('shop/grant');
  await openOrder('已完成');
  await screen.getByText('退款成功').waitFor();
  await openCard();
  await screen.getByRole('button', { name: '比赛报名' }).waitFor();
});

test('a payment counts even if the payment app has lost its connection', async () => {
  const { page, screen, tap, openCard, openCheckout, sheet } = await parentOf('13900000005');
  await openCard();
  await openCheckout();
  await tap(/立即支付/);
  await page.route('**/servers/pay', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await sheet('支付');
  await page.getByText('连不上支付服务，请检查网络后再试').waitFor();
  await page.unroute('**/servers/pay');
  await sheet('取消');
  await screen.getByText('感谢您的支付').waitFor();
  forgive(/ERR_FAILED/);
});

test('an unpaid order is paid later', async () => {
  const { page, tap, openCard, openCheckout, sheet, answer, openOrder } = await parentOf('13900000004');
  await openCard();
  await openCheckout();
  await tap(/立即支付/);
  await sheet('取消');
  await answer('已取消支付');
  await openOrder('待付款');
  const pay = async (choice: string) => {
    await tap('继续支付');
    await tap('微信支付');
    await sheet(choice);
  };
  await pay('取消');
  await page.getByText('支付失败，请重新发起支付').waitFor();
  await pay('支付');
  await answer('支付成功！');
  await openOrder('已支付');
});

test("an order is paid only after the company's notification, and only once", async () => {
  const { page, screen, tap, openCard, openCheckout, sheet, answer, openOrder } =
    await parentOf('13900000003');
  await desk.press('shop/hold', { on: 'true' });
  await openCard();
  await openCheckout();
  await tap(/立即支付/);
  await sheet('支付');
  await screen.getByText('正在确认支付状态 (2/15)...').waitFor();
  await tap('关闭');
  await openCheckout(); // the card still asks for the fee
  await tap(/立即支付/);
  await page.getByRole('dialog', { name: '微信支付' }).waitFor();
  await page.goBack(); // closes the payment app without a result
  await answer('已取消支付');

  await openOrder('待付款');
  await desk.press('shop/damage', { on: 'true' });
  await tap('继续支付');
  await tap('支付宝支付');
  await page.getByRole('dialog', { name: '支付宝' }).waitFor();
  await desk.press('shop/damage', { on: 'false' });
  await sheet('支付', '支付宝');
  await page.getByText('签名错误，请重试').waitFor();
  await tap('继续支付');
  await tap('支付宝支付');
  await sheet('支付', '支付宝');
  await screen.getByText('正在确认支付结果...').waitFor();
  await page.context().setOffline(true);
  await page.getByText('服务异常').waitFor();
  await desk.press('shop/hold', { on: 'false' });
  await page.context().setOffline(false);
  await answer('支付成功！');
  await openOrder('已支付');
  forgive(/ERR_INTERNET_DISCONNECTED/);
});
