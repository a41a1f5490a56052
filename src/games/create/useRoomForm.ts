import { computed, shallowReactive } from 'vue';
import type { ApiResponse } from '@contract/index.ts';
import type { GameConfig, LevelGroup, LibraryCategory, RoomPlan } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { toast } from '@/platform/overlays/toast.ts';
import type { OpenedGame } from '../useGame.ts';
import type { Creator } from './creators.ts';
import { groupFor, isOpenTo, levelOf, type RoomForm } from './roomForm.ts';

/** The form of a creation page and what the servers offer for it. */
export function useRoomForm(creator: Creator, { game, game_info, game_mode }: OpenedGame) {
  const level = levelOf(creator.groups, stored.get('USER_INFO')?.grade);
  const form = shallowReactive<RoomForm>({
    mode: creator.modes[0]!,
    difficulty: creator.difficulties[0]!,
    tab: 'words',
    ratings: [],
    people: creator.people,
    pwd: '',
  });
  const offers = shallowReactive({
    groups: [] as LevelGroup[],
    categories: [] as LibraryCategory[],
    plans: [] as RoomPlan[],
    config: undefined as GameConfig | undefined,
  });

  /** Whatever does not come stays empty; the user has been told. */
  async function take<Data>(call: Promise<ApiResponse<Data>>, use: (data: Data) => void) {
    const reply = await call.catch(() => undefined);
    if (reply?.code === 200) use(reply.data);
  }

  const isForCharacters = creator.groups.id === 9000;
  const groupsOf = isForCharacters ? $http.getTypeListHy : $http.getTypeList;
  void take(groupsOf({ pid: creator.groups.id }), (groups) => {
    offers.groups = groups;
    if (!form.library) form.group = groupFor(level, groups);
  });
  void take($http.getGameConfigInfo({ game_id: game_info.id, game_mode }), (config) => {
    const { min_people_num: min, max_people_num: max, default_people_num: usual } = config;
    offers.config = config;
    form.people = min === max ? min : usual || form.people;
  });
  if (creator.hasPlans) {
    void take(
      $http.getPlanList({ page: 1, limit: 20, gameFlag: game.alias.toUpperCase() }),
      (plans) => (offers.plans = plans),
    );
  }
  if (creator.hasLibraries) {
    void take($http.getOtherCikuList({ pid: 3168 }), (categories) => (offers.categories = categories));
  }

  return {
    form,
    offers,
    people: computed(() => {
      const { min_people_num: min = 2, max_people_num: max = 6 } = offers.config ?? {};
      return { min, max, isFixed: min === max };
    }),
    isOpen: (group: LevelGroup) => isOpenTo(level, group),

    chooseGroup(group: LevelGroup) {
      if (!isOpenTo(level, group)) return toast('暂不可用');
      Object.assign(form, { group, library: undefined });
    },
    /** A library and a plan are dropped by every change of the tab; a group stays chosen. */
    showTab: (tab: RoomForm['tab']) => Object.assign(form, { tab, plan: undefined, library: undefined }),
  };
}

export type RoomChoices = ReturnType<typeof useRoomForm>;
