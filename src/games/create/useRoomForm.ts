import { computed, shallowReactive } from 'vue';
import type { ApiResponse } from '@contract/index.ts';
import type { GameConfig, LevelGroup, LibraryCategory, RoomPlan } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { fetchGroups, groupFor, levelOf } from '../groups.ts';
import type { OpenedGame } from '../useGame.ts';
import type { Creator } from './creators.ts';
import { isOpenTo, type RoomForm } from './roomForm.ts';

const randomOrigin = { dictLabel: '随机词源', dictValue: '' };

/** The form of a creation page and what the servers offer for it. */
export function useRoomForm(creator: Creator, { game, game_info, game_mode }: OpenedGame) {
  const list = creator.groups;
  const level = list ? levelOf(list, stored.get('USER_INFO')?.grade) : 0;
  const form = shallowReactive<RoomForm>({
    mode: creator.modes[0]!,
    difficulty: creator.difficulties[0],
    tab: 'words',
    ratings: [],
    people: creator.people,
    pwd: '',
  });
  const offers = shallowReactive({
    groups: [] as LevelGroup[],
    origins: [] as NonNullable<RoomForm['origin']>[],
    categories: [] as LibraryCategory[],
    plans: [] as RoomPlan[],
    config: undefined as GameConfig | undefined,
  });

  /** Whatever does not come stays empty; the user has been told, or reads what `trouble` says. */
  async function take<Data>(call: Promise<ApiResponse<Data>>, use: (data: Data) => void, trouble?: string) {
    const reply = await call.catch(() => void (trouble && toast(trouble)));
    if (reply?.code === 200) use(reply.data);
  }

  /** Characters have no group for everybody: all are open but those that are locked. */
  const isOpen = (group: LevelGroup) =>
    list?.id === 9000 ? Number(group.isExpired) !== 1 : isOpenTo(level, group);

  /** Each group's words come from languages of their own. */
  function takeGroup(group: LevelGroup | undefined) {
    Object.assign(form, { group, library: undefined, origin: undefined });
    offers.origins = [];
    if (!group || !creator.hasOrigins) return;
    void take($http.getSysDictDataList({ dictType: `${group.desc}_origin` }), (origins) => {
      if (form.group !== group) return;
      offers.origins = [...origins, randomOrigin];
      form.origin = offers.origins[0];
    });
  }

  if (list) {
    void take(fetchGroups(list), (groups) => {
      offers.groups = groups;
      const own = groupFor(level, groups) ?? groups[0];
      if (!form.library && own && (list.id !== 9000 || isOpen(own))) takeGroup(own);
    });
  }
  void take($http.getGameConfigInfo({ game_id: game_info.id, game_mode }), (config) => {
    const { min_people_num: min, max_people_num: max, default_people_num: usual } = config;
    offers.config = config;
    form.people = min === max ? min : usual || form.people;
  });
  if (creator.hasPlans) {
    const wanted = { page: 1, limit: 20, gameFlag: game.alias.toUpperCase() };
    void take($http.getPlanList(wanted), (plans) => (offers.plans = plans));
  }
  if (creator.hasLibraries) {
    void take(
      $http.getOtherCikuList({ pid: 3168 }),
      (categories) => (offers.categories = categories),
      '词库加载失败，请重试',
    );
  }

  return {
    form,
    offers,
    people: computed(() => {
      const { min_people_num: min = 2, max_people_num: max = 6 } = offers.config ?? {};
      return { min, max, isFixed: min === max };
    }),
    isOpen,

    chooseGroup(group: LevelGroup) {
      if (isOpen(group)) takeGroup(group);
      else toast('暂不可用');
    },
    /** A library and a plan are dropped by every change of the tab; a group stays, unless it is one of a library's. */
    showTab(tab: RoomForm['tab']) {
      Object.assign(form, { tab, plan: undefined, library: undefined, group: list && form.group });
    },
  };
}

export type RoomChoices = ReturnType<typeof useRoomForm>;
