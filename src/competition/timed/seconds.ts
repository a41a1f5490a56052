import { longestCharge } from '@/widgets/network/useNetworkPause.ts';

/**
 * Tells at each call how many seconds have passed since the last one. Timers stand still while a device sleeps, so the
 * device's clock is asked; a sleep costs no more than a lost network, however long it was.
 */
export function countSeconds() {
  let last = Date.now();
  let passed = 0;
  return () => {
    const now = Date.now();
    passed += Math.min(longestCharge, Math.max(0, (now - last) / 1000));
    last = now;
    const whole = Math.round(passed);
    passed -= whole;
    return whole;
  };
}
