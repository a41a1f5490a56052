import { ref } from 'vue';
import { stored } from '@/core/stored.ts';
import { onShow } from '@/platform/pages/index.ts';

const chosen = () => stored.get('USER_INFO')?.skin || 'chaoren';

/** The costume that the user has chosen. It is read again whenever the page shows. */
export function useSkin() {
  const skin = ref(chosen());
  onShow(() => (skin.value = chosen()));
  return skin;
}
