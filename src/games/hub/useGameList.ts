import { $http } from '@/core/http.ts';
import { loadLetters } from '@/core/letters.ts';
import { changed } from '@/core/reply.ts';
import { stored } from '@/core/stored.ts';
import { onShow } from '@/platform/pages/index.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';

/** Loads the settings that games need on this device, and the list of games unless the device has it. */
export function useGameList() {
  const known = stored.get('game_object');
  const games = useLoad(
    () => changed($http.getGameList(), (list) => Object.fromEntries(list.map((game) => [game.name, game]))),
    { when: known ? 'later' : 'once', use: (games) => stored.set('game_object', games) },
  );
  games.data ??= known;

  async function loadSettings() {
    const { code, data } = await $http.getConfigInfo();
    const known = code === 200;
    stored.set('internet_speed_tip_interval', known ? data.internet_speed_tip_interval : 2);
    stored.set('internet_speed_tip_status', known ? data.internet_speed_tip_status : 1);
  }

  void loadLetters();
  onShow(() => void loadSettings());

  return games;
}
