/**
 * Lets one action run at a time. What is asked for meanwhile is dropped: on a slow network an impatient finger taps
 * again.
 */
export function oneAtATime() {
  let busy = false;
  return async (action: () => Promise<unknown>) => {
    if (busy) return;
    busy = true;
    await action().finally(() => (busy = false));
  };
}
