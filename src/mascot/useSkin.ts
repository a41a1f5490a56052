import { ref } from 'vue';
import { stored } from '@/core/stored.ts';
import { onShow } from '@/platform/pages/index.ts';

/** The costume that the user has chosen, read again whenever the page shows. */
export function useSkin() {
  const skin = ref('');
  onShow(() => (skin.value = stored.get('USER_INFO')?.skin || 'chaoren'));
  return skin;
}
