import { showLoading } from '@/platform/overlays/loading.ts';
import { $http } from './http.ts';
import { stored } from './stored.ts';

/**
 * Loads the letters of the game keyboards on the pages that lead to games and tests. If the login has expired,
 * the login page opens here and not when the user enters a room.
 */
export async function loadLetters() {
  const hideLoading = showLoading('数据加载中，请稍后');
  const { code } = await $http.getUserInfo().finally(hideLoading);
  if (code !== 200) return;
  const letters = await $http.getLetterInfo();
  if (letters.code === 200) stored.set('letter_info', letters.data);
}
