import { onScopeDispose } from 'vue';
import { paymentStates, type PaymentState } from '@contract/records/order.ts';
import { $http } from '@/core/http.ts';
import { useTimers } from '@/platform/timers.ts';

export const mostQueries = 15;
const pause = 2000;

/** Reads the state of a payment from the server. Results that payment apps report are not reliable. */
export function usePayment() {
  const { after } = useTimers();
  let isOver = false;
  onScopeDispose(() => (isOver = true));

  /**
   * Resolves to the response, or to undefined after an error. It stays pending once the page has closed, so that no
   * payment app opens then.
   */
  const replyOf = <Reply>(request: Promise<Reply>) =>
    new Promise<Reply | undefined>((resolve) => {
      const go = (reply?: Reply) => void (isOver || resolve(reply));
      request.then(go, () => go()); // the request has shown its error
    });

  async function stateOf(payment_no: string): Promise<PaymentState | undefined> {
    const reply = await replyOf($http.tavrPaymentStatus({ payment_no, sync: 1 }));
    return reply?.code === 200 ? reply.data?.status : undefined;
  }

  /** Polls until the payment has succeeded or failed, but at most `mostQueries` times. */
  const pollPayment = (payment_no: string, onAsk?: (count: number) => void) =>
    new Promise<'paid' | 'failed' | 'unknown'>((resolve) => {
      async function ask(count: number) {
        if (count > mostQueries) return resolve('unknown');
        onAsk?.(count);
        const state = await stateOf(payment_no);
        if (state === paymentStates.paid) return resolve('paid');
        if (state === paymentStates.failed || state === paymentStates.cancelled) return resolve('failed');
        after(pause, () => void ask(count + 1));
      }
      void ask(1);
    });

  return { replyOf, stateOf, pollPayment };
}
