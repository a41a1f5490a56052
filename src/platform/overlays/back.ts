import { onScopeDispose } from 'vue';

interface Layer {
  close: () => void;
  isOpen: () => boolean;
}

/** What lies above the pages, the newest last. */
const layers: Layer[] = [];

/** As long as the component lives, and while it is open, the system's back closes it and leaves the pages alone. */
export function useBack(close: () => void, isOpen = () => true) {
  const layer = { close, isOpen };
  layers.push(layer);
  onScopeDispose(() => layers.splice(layers.indexOf(layer), 1));
}

/** False when nothing lies above the pages. */
export function closeTopLayer() {
  const layer = layers.findLast(({ isOpen }) => isOpen());
  layer?.close();
  return layer !== undefined;
}
