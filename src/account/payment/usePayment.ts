import { onScopeDispose } from 'vue';
import { paymentStates, type PaymentState } from '@contract/records/order.ts';
import { $http } from '@/core/http.ts';
import { useTimers } from '@/platform/timers.ts';

export const mostQueries = 15;
const pause = 2000;

/** How a payment stands. Only the server knows: what payment apps say counts for nothing. */
export function usePayment() {
  const { after } = useTimers();
  let isOver = false;
  onScopeDispose(() => (isOver = true));

  /** Waits for a reply, which may be missing. Once the page has closed nothing follows: no payment app may open then. */
  const replyOf = <Reply>(request: Promise<Reply>) =>
    new Promise<Reply | undefined>((resolve) => {
      const go = (reply?: Reply) => void (isOver || resolve(reply));
      request.then(go, () => go()); // the user has been told
    });

  async function stateOf(payment_no: string): Promise<PaymentState | undefined> {
    const reply = await replyOf($http.tavrPaymentStatus({ payment_no, sync: 1 }));
    return reply?.code === 200 ? reply.data?.status : undefined;
  }

  /** Asks until it is settled, fifteen times at most. */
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
