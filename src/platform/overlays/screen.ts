import { markRaw, shallowRef, watch, type Component } from 'vue';
import { topPage } from '../pages/stack.ts';

/** A screen of the system's own kind above all pages, such as a camera. It says `done` when it has finished. */
export const systemScreen = shallowRef<{
  view: Component;
  props: Record<string, unknown>;
  done: (result?: unknown) => void;
}>();

/** Shows such a screen until it is done. Without a result it ends on the system's back, and with the page below. */
export async function showScreen<Result>(
  load: () => Promise<{ default: Component }>,
  props: Record<string, unknown> = {},
) {
  const { default: view } = await load();
  if (systemScreen.value) return undefined; // the second tap of an impatient finger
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
