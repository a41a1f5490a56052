import { useEventListener } from '@vueuse/core';
import { usePage } from './pages/index.ts';

/**
 * Hands over the keys of a real keyboard for as long as the page shows. A handler that returns true has used the key;
 * what the browser does with it otherwise, such as pressing a button that has the focus, then stays undone.
 */
export function useHardwareKeys(handle: (event: KeyboardEvent) => boolean | void) {
  const { visible } = usePage();
  useEventListener(document, 'keydown', (event) => {
    const isShortcut = event.ctrlKey || event.metaKey || event.altKey;
    const isTyping = event.target instanceof HTMLElement && event.target.matches('input, textarea');
    if (visible.value && !isShortcut && !isTyping && handle(event)) event.preventDefault();
  });
}
