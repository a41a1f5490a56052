import { computed, shallowRef } from 'vue';
import type { GameAlias } from '@contract/games.ts';
import type { LevelGroup } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';
import { gameAddress, gameByAlias } from '../catalog.ts';
import { characters, english, fetchGroups, groupFor, groupsBy, levelOf } from '../groups.ts';
import type { OpenedGame } from '../useGame.ts';

/** Groups with mixed levels. They do not help to find a player of the same level. */
const mixed = ['mix', 'LANGUAGE_ORIGIN', 'CHALLENGE_WORDS'];

export function matchingLevels(alias: GameAlias, groups: LevelGroup[], grade: unknown) {
  const { groups: kind } = gameByAlias(alias);
  // For matching, the spelling competition uses the table of the games with characters.
  const list = kind === 'english' ? english : characters;
  const levels = groups.filter(({ desc }) => !mixed.includes(desc));
  const current = groupFor(levelOf(list, grade), levels) ?? levels.at(kind === 'characters' ? 0 : -1);
  return { levels, current };
}

/** Opens the matching hall, which finds players for the same game and level. */
export function useMatching({ game, game_info, game_mode, handOn }: OpenedGame) {
  const { alias } = game;
  const { open } = usePage();
  const config = useLoad(() => $http.getGameConfigInfo({ game_id: game_info.id, game_mode }));
  /** The levels to choose from, while the picker is open. */
  const offer = shallowRef<ReturnType<typeof matchingLevels>>();

  async function start() {
    if (game.byOrigin) return void open(gameAddress(alias, 'pipei_room'), handOn);
    // `$http` has already shown a message
    const reply = await fetchGroups(groupsBy[game.groups]).catch(() => undefined);
    if (reply?.code !== 200) return;
    const found = matchingLevels(alias, reply.data, stored.get('USER_INFO')?.grade);
    if (found.levels.length > 0) offer.value = found;
  }

  function choose(id?: number) {
    const level = offer.value?.levels.find((one) => one.id === id);
    offer.value = undefined;
    if (!level) return toast('请选择组别');
    void open(gameAddress(alias, 'pipei_room'), { ...handOn, level: level.id, levelStr: level.title });
  }

  const isOffered = computed(() => config.data?.pipei_mode_status === 1);
  return { isOffered, offer, start, choose, close: () => (offer.value = undefined) };
}
