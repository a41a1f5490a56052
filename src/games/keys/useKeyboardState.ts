import { onScopeDispose, watchPostEffect } from 'vue';
import { useGameStore } from '@/core/store.ts';
import { onHide, usePage } from '@/platform/pages/index.ts';

/** Opens and closes the letter keyboard while this page is visible. On other pages it is open. */
export function useKeyboardState(isOpen: () => boolean) {
  const game = useGameStore();
  const { visible } = usePage();
  const release = () => void (game.keyboardState = true);
  onHide(release);
  onScopeDispose(release);
  // Runs after rendering. By then the previous page has been removed and cannot change the state any more.
  watchPostEffect(() => {
    if (visible.value) game.keyboardState = isOpen();
  });
}
