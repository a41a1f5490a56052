import { computed, shallowReactive } from 'vue';
import type { LevelGroup } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';
import { changed } from '@/core/reply.ts';
import { stored } from '@/core/stored.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';
import { fetchGroups, groupFor, levelOf } from '../groups.ts';
import type { OpenedGame } from '../useGame.ts';
import type { Creator } from './creators.ts';
import { isOpenTo, type RoomForm } from './roomForm.ts';

const randomOrigin = { dictLabel: '随机词源', dictValue: '' };

/** The form of a creation page, and the choices that the server offers. */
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
  /** The groups of characters do not depend on the level. All are open unless they are locked. */
  const isOpen = (group: LevelGroup) =>
    list?.id === 9000 ? Number(group.isExpired) !== 1 : isOpenTo(level, group);

  /** The languages of origin differ from group to group. */
  function takeGroup(group: LevelGroup | undefined) {
    Object.assign(form, { group, library: undefined, origin: undefined });
    origins.data = undefined;
    dictType = `${group?.desc}_origin`;
    if (group && creator.hasOrigins) void origins.start();
  }
  let dictType = '';
  const origins = useLoad(
    () => changed($http.getSysDictDataList({ dictType }), (origins) => [...origins, randomOrigin]),
    { when: 'later', use: ([first]) => form.group && (form.origin = first) },
  );

  const wantedIf = (isWanted: unknown) => (isWanted ? 'once' : 'later');
  const groups = useLoad(() => fetchGroups(list!), {
    when: wantedIf(list),
    use(groups) {
      const own = groupFor(level, groups) ?? groups[0];
      if (!form.library && own && (list!.id !== 9000 || isOpen(own))) takeGroup(own);
    },
  });
  const config = useLoad(() => $http.getGameConfigInfo({ game_id: game_info.id, game_mode }), {
    use({ min_people_num: min, max_people_num: max, default_people_num: usual }) {
      form.people = min === max ? min : usual || form.people;
    },
  });
  const wantedPlans = { page: 1, limit: 20, gameFlag: game.alias.toUpperCase() };
  /** A pupil without plans goes from this page to make one, and comes back. */
  const plans = useLoad(() => $http.getPlanList(wantedPlans), { when: creator.hasPlans ? 'shown' : 'later' });
  const categories = useLoad(() => $http.getOtherCikuList({ pid: 3168 }), {
    when: wantedIf(creator.hasLibraries),
    trouble: '词库加载失败，请重试',
  });

  return {
    form,
    offers: { groups, origins, plans, categories },
    people: computed(() => {
      const { min_people_num: min = 2, max_people_num: max = 6 } = config.data ?? {};
      return { min, max, isFixed: min === max };
    }),
    isOpen,

    chooseGroup(group: LevelGroup) {
      if (isOpen(group)) takeGroup(group);
      else toast('暂不可用');
    },
    /**
     * Changing the tab clears the library and the plan. The group stays, except on the page where groups are shown
     * among the libraries.
     */
    showTab(tab: RoomForm['tab']) {
      Object.assign(form, { tab, plan: undefined, library: undefined, group: list && form.group });
    },
  };
}

export type RoomChoices = ReturnType<typeof useRoomForm>;
