import { onScopeDispose, watchPostEffect } from 'vue';
import { useGameStore } from '@/core/store.ts';
import { onHide, usePage } from '@/platform/pages/index.ts';

/** While this page shows, it opens and closes the letter keyboards. Other pages find them open. */
export function useKeyboardState(isOpen: () => boolean) {
  const game = useGameStore();
  const { visible } = usePage();
  const release = () => void (game.keyboardState = true);
  onHide(release);
  onScopeDispose(release);
  // Has its say after the drawing, by which time the page that was here before is gone.
  watchPostEffect(() => {
    if (visible.value) game.keyboardState = isOpen();
  });
}
