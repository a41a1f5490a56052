import { useEventListener } from '@vueuse/core';
import { usePage } from './pages/index.ts';

/**
 * Hands over the keys of a real keyboard for as long as the page shows, but not those for a text field or a dialog. A
 * handler that returns true has used the key; what the browser does with it otherwise, such as pressing a button that
 * has the focus, then stays undone.
 */
export function useHardwareKeys(handle: (event: KeyboardEvent) => boolean | void) {
  const { visible } = usePage();
  useEventListener(document, 'keydown', (event) => {
    const isShortcut = event.ctrlKey || event.metaKey || event.altKey;
    const isElsewhere =
      event.target instanceof HTMLElement && event.target.closest('input, textarea, [aria-modal]');
    if (visible.value && !isShortcut && !isElsewhere && handle(event)) event.preventDefault();
  });
}
