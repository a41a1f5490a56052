import { markRaw, shallowRef, type Component } from 'vue';
import { topPage } from '../pages/stack.ts';

/** A screen of the system's own kind above all pages, such as a camera. It says `done` when it has finished. */
export const systemScreen = shallowRef<{
  view: Component;
  props: Record<string, unknown>;
  done: (result?: unknown) => void;
}>();

/** Shows such a screen until it is done. The system's back closes it; there is no result then. */
export async function showScreen<Result>(
  load: () => Promise<{ default: Component }>,
  props: Record<string, unknown> = {},
) {
  const { default: view } = await load();
  const page = topPage.value;
  const back = () => {
    systemScreen.value?.done();
    return true;
  };
  page?.backGuards.add(back);
  const result = await new Promise<unknown>((done) => {
    systemScreen.value?.done();
    systemScreen.value = { view: markRaw(view), props, done };
  });
  page?.backGuards.delete(back);
  systemScreen.value = undefined;
  return result as Result | undefined;
}
