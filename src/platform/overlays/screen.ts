import { markRaw, shallowRef, watch, type Component } from 'vue';
import { topPage } from '../pages/stack.ts';

/** A full-screen system view above all pages, such as the camera. It emits `done` when it has finished. */
export const systemScreen = shallowRef<{
  view: Component;
  props: Record<string, unknown>;
  done: (result?: unknown) => void;
}>();

/**
 * Shows a system view until it is done. The system's back button and a change of the page close it without a
 * result.
 */
export async function showScreen<Result>(
  load: () => Promise<{ default: Component }>,
  props: Record<string, unknown> = {},
) {
  const { default: view } = await load();
  if (systemScreen.value) return undefined; // a double tap
  const page = topPage.value;
  const close = () => {
    systemScreen.value?.done();
    return true;
  };
  page?.backGuards.add(close);
  const stopWatching = watch(topPage, close);
  const result = await new Promise<unknown>((done) => {
    systemScreen.value = { view: markRaw(view), props, done };
  });
  stopWatching();
  page?.backGuards.delete(close);
  systemScreen.value = undefined;
  return result as Result | undefined;
}
