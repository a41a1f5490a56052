import { defineAsyncComponent, type Component } from 'vue';

/**
 * A part of a page whose code is loaded when the part first shows. If loading fails, it is repeated until it
 * succeeds, because the page opens the part only once.
 */
export const latePart = <Part extends Component>(loader: () => Promise<{ default: Part }>) =>
  defineAsyncComponent<Part>({ loader, onError: (_, retry) => void setTimeout(retry, 2000) });
