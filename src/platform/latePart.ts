import { defineAsyncComponent, type Component } from 'vue';

/**
 * A part of a page whose code is fetched when it first shows. On a line that is down it goes on trying: the page has
 * opened it once, and would not ask again.
 */
export const latePart = <Part extends Component>(loader: () => Promise<{ default: Part }>) =>
  defineAsyncComponent<Part>({ loader, onError: (_, retry) => void setTimeout(retry, 2000) });
