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

  /** Nothing when the server cannot be asked. */
  async function stateOf(payment_no: string): Promise<PaymentState | undefined> {
    const reply = await $http.tavrPaymentStatus({ payment_no, sync: 1 }).catch(() => undefined);
    return reply?.code === 200 ? reply.data?.status : undefined;
  }

  /** Asks until it is settled, fifteen times at most. It ends with the page, and then never completes. */
  const pollPayment = (payment_no: string, onAsk?: (count: number) => void) =>
    new Promise<'paid' | 'failed' | 'unknown'>((resolve) => {
      async function ask(count: number) {
        if (count > mostQueries) return resolve('unknown');
        onAsk?.(count);
        const state = await stateOf(payment_no);
        if (isOver) return;
        if (state === paymentStates.paid) return resolve('paid');
        if (state === paymentStates.failed || state === paymentStates.cancelled) return resolve('failed');
        after(pause, () => void ask(count + 1));
      }
      void ask(1);
    });

  return { stateOf, pollPayment };
}
