/** Runs one action at a time. Calls during this time are ignored, because users tap again on a slow network. */
export function oneAtATime() {
  let busy = false;
  return async (action: () => Promise<unknown>) => {
    if (busy) return;
    busy = true;
    await action().finally(() => (busy = false));
  };
}
