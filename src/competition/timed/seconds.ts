import { longestCharge } from '@/widgets/network/useNetworkPause.ts';

/**
 * Returns a function that returns the seconds since its last call. Timers stop while a device sleeps, so this uses the
 * device's clock. A sleep costs at most as much time as a lost network.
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
