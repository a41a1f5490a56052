import { useEventListener } from '@vueuse/core';
import { usePage } from './pages/index.ts';

/**
 * Passes on the keys of a hardware keyboard while the page is visible, except keys for a text field or a
 * dialog. A handler that returns true has used the key, and the browser's default action is prevented, such as
 * pressing the focused button. A key that is held down counts once, so that Enter does not also answer the next
 * question. With `repeats` it counts again and again, for letters.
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

  /** Whether the last pressed key was used. The user may still hold it when a dialog opens. */
  let isUsed = false;
  useEventListener(document, 'keydown', (event) => {
    if (!event.repeat || repeats) isUsed = isMeant(event) && Boolean(handle(event));
    if (isUsed) event.preventDefault();
  });
}
