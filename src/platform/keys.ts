import { useEventListener } from '@vueuse/core';
import { usePage } from './pages/index.ts';

/**
 * Hands over the keys of a real keyboard for as long as the page shows, but not those for a text field or a dialog. A
 * handler that returns true has used the key; what the browser does with it otherwise, such as pressing a button that
 * has the focus, then stays undone. A key that is held down counts once, so that Enter does not answer what comes next;
 * letters repeat (`repeats`).
 */
export function useHardwareKeys(
  handle: (event: KeyboardEvent) => boolean | void,
  { repeats = false }: { repeats?: boolean } = {},
) {
  const { visible } = usePage();
  const isMeant = ({ ctrlKey, metaKey, altKey, target }: KeyboardEvent) =>
    visible.value &&
    !(ctrlKey || metaKey || altKey) &&
    !(target instanceof HTMLElement && target.closest('input, textarea, [aria-modal]'));

  /** Whether the last key that went down was used. It may be held on, into a dialog that it has opened. */
  let isUsed = false;
  useEventListener(document, 'keydown', (event) => {
    if (!event.repeat || repeats) isUsed = isMeant(event) && Boolean(handle(event));
    if (isUsed) event.preventDefault();
  });
}
