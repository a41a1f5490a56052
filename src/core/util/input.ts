/**
 * Ignores further calls within the interval, such as the second tap of a double tap. The wrapper returns
 * nothing.
 */
export function noDoubleClick<This, Args extends unknown[]>(
  action: (this: This, ...args: Args) => unknown,
  interval = 800,
) {
  let last = -Infinity;
  return function (this: This, ...args: Args) {
    const now = performance.now();
    if (now - last <= interval) return;
    last = now;
    action.apply(this, args);
  };
}

const letters = 'abcdefghijklmnopqrstuvwxyz';

export const isContains = (text: string) => letters.includes(text);

const keys = new Set([...letters, '1', '2', '3', '4', 'del']);

/** The keys that game pages accept, from the keyboard on the screen and from a hardware keyboard. */
export const isallowInput = (key: string) => keys.has(key);

/** A mobile number of mainland China. */
export const isPhoneNumber = (text: string) => /^1[3-9]\d{9}$/.test(text);
