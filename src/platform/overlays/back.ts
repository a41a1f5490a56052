import { onScopeDispose } from 'vue';

/** How to close what lies above all pages, the newest last. */
const layers: (() => void)[] = [];

/** As long as the component lives, the system's back closes it and leaves the pages alone. */
export function useBack(close: () => void) {
  layers.push(close);
  onScopeDispose(() => layers.splice(layers.indexOf(close), 1));
}

/** False when nothing lies above the pages. */
export function closeTopLayer() {
  const close = layers.at(-1);
  close?.();
  return close !== undefined;
}
