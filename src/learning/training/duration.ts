/** Minutes and seconds, such as 01:15. */
export function duration(seconds: number | undefined) {
  const whole = Math.floor(Number(seconds) || 0);
  return [Math.floor(whole / 60), whole % 60].map((part) => String(part).padStart(2, '0')).join(':');
}
