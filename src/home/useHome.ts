import { computed, ref, watch } from 'vue';
import type { ApiResponse } from '@contract/index.ts';
import type { GameMap } from '@contract/records/game.ts';
import type { BannerItem, EventInfo, LearningTask, ReleaseNotice } from '@contract/records/home.ts';
import { $http } from '@/core/http.ts';
import { $loginSucc } from '@/core/session.ts';
import { stored } from '@/core/stored.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';

/** The data of the home page: news for everybody, and the user's own games, tasks and plans. */
export function useHome() {
  const bannerData = ref<BannerItem[]>([]);
  const notice = ref<ReleaseNotice>();
  const userGameData = ref<EventInfo>();
  const taskList = ref<LearningTask[]>([]);
  /** Both tokens that the requests below need. After a login in another tab they arrive one after the other. */
  const login = computed(() => {
    const tokens = [stored.get('TOKEN_QM'), stored.get('TOKEN_EN')];
    return tokens.every(Boolean) ? tokens.join(' ') : undefined;
  });

  /** Data of the logged-in user. Visitors get `none`. A response that arrives after a change of user is ignored. */
  const own = <Data>(
    call: () => Promise<ApiResponse<Data>> | undefined,
    none: Data,
    use?: (data: Data) => void,
  ) =>
    useLoad(
      async () => {
        const asker = login.value;
        const reply = (await (asker && call())) || { code: 200, msg: '', data: none };
        return asker === login.value ? reply : new Promise<never>(() => undefined);
      },
      { when: 'later', use },
    );
  const plans = own(() => $http.zinPlanList(), []);
  const event = own(
    () => $http.getMyEventEntry(),
    {},
    ({ event }) => (userGameData.value = event ?? userGameData.value),
  );
  const tasks = own(
    () => {
      const id = stored.get('USER_INFO')?.id;
      return id ? $http.myTasks({ user_id: id }) : undefined;
    },
    { list: [] },
    ({ list }) => (taskList.value = list ?? []),
  );
  watch(
    login,
    () => {
      userGameData.value = plans.data = event.data = undefined;
      taskList.value = [];
    },
    { flush: 'sync' },
  );
  // A scanned code or another tab can change the user while this page is open. After a login on the login page, the
  // page is shown again and refreshes then.
  const { visible } = usePage();
  watch(login, () => visible.value && refresh());

  const news = useLoad(() => $http.releasePopup(), {
    when: 'later',
    use: (news) => (notice.value = news.stateCode === 1 ? news : undefined),
  });
  const games = useLoad(() => $http.getGameList(), {
    when: 'later',
    use: (games) =>
      stored.set('game_object', Object.fromEntries(games.map((game) => [game.name, game])) as GameMap),
  });
  const banners = useLoad(() => $http.getBanner(), {
    when: 'later',
    use: (banners) => (bannerData.value = banners.filter(({ status }) => status)),
  });

  function refresh() {
    if (login.value) void $loginSucc.getUserInfo({ silent: true });
    for (const { load } of [event, tasks, plans, news, games, banners]) void load();
  }

  return {
    bannerData,
    bannerLoad: banners,
    notice,
    userGameData,
    eventLoad: event,
    taskList,
    plans,
    refresh,
  };
}
