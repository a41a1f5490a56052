import { showScreen } from '../overlays/screen.ts';

export type PaymentProvider = 'wxpay' | 'alipay';

export interface PaymentOutcome {
  isPaid: boolean;
  /** Why not; empty when the app was closed without a word. */
  message: string;
}

export interface PaymentApps {
  /**
   * Lets one of them pay what the server has signed. What it reports is its own opinion: only the server knows whether
   * the money has come.
   */
  pay(provider: PaymentProvider, order: object | string): Promise<PaymentOutcome>;
}

/** A browser has no such app: a sheet takes its place, and the local server that of the payment company. */
export const paymentApps: PaymentApps = {
  async pay(provider, order) {
    const outcome = await showScreen<PaymentOutcome>(() => import('./PaymentSheet.vue'), { provider, order });
    return outcome ?? { isPaid: false, message: '' };
  },
};
