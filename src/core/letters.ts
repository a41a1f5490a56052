import { showLoading } from '@/platform/overlays/loading.ts';
import { $http } from './http.ts';
import { stored } from './stored.ts';

/**
 * Fetches the letters of the game keyboards, at the doors that lead to games and tests: whoever is no longer logged in
 * learns it there and not in front of a room.
 */
export async function loadLetters() {
  const hideLoading = showLoading('数据加载中，请稍后');
  const { code } = await $http.getUserInfo().finally(hideLoading);
  if (code !== 200) return;
  const letters = await $http.getLetterInfo();
  if (letters.code === 200) stored.set('letter_info', letters.data);
}
