import { onScopeDispose } from 'vue';

interface Layer {
  close: () => void;
  isOpen: () => boolean;
}

/** Popups and overlays above the pages, the newest last. */
const layers: Layer[] = [];

/**
 * While the component is mounted and open, the system's back button closes it and does not change the pages.
 */
export function useBack(close: () => void, isOpen = () => true) {
  const layer = { close, isOpen };
  layers.push(layer);
  onScopeDispose(() => layers.splice(layers.indexOf(layer), 1));
}

/** False if nothing is open above the pages. */
export function closeTopLayer() {
  const layer = layers.findLast(({ isOpen }) => isOpen());
  layer?.close();
  return layer !== undefined;
}
