import { showScreen } from '../overlays/screen.ts';

export type PaymentProvider = 'wxpay' | 'alipay';

export interface PaymentOutcome {
  isPaid: boolean;
  /** The reason if the order is not paid. Empty if the user closed the payment app. */
  message: string;
}

export interface PaymentApps {
  /**
   * Opens a payment app with the order that the server has signed. Do not rely on the result: only the server
   * knows whether the money has arrived.
   */
  pay(provider: PaymentProvider, order: object | string): Promise<PaymentOutcome>;
}

/** A browser has no payment apps: a sheet replaces them, and the local server replaces the payment company. */
export const paymentApps: PaymentApps = {
  async pay(provider, order) {
    const outcome = await showScreen<PaymentOutcome>(() => import('./PaymentSheet.vue'), { provider, order });
    return outcome ?? { isPaid: false, message: '' };
  },
};
