import { computed, ref, watch } from 'vue';
import type { ApiResponse } from '@contract/index.ts';
import type { GameMap } from '@contract/records/game.ts';
import type { BannerItem, EventInfo, LearningTask, ReleaseNotice } from '@contract/records/home.ts';
import type { PlanGroup } from '@contract/records/plan.ts';
import { $http } from '@/core/http.ts';
import { $loginSucc } from '@/core/session.ts';
import { stored } from '@/core/stored.ts';
import { toast } from '@/platform/overlays/toast.ts';

/** The servers' news and the user's own affairs, as the home page shows them. */
export function useHome() {
  const bannerData = ref<BannerItem[]>([]);
  const notice = ref<ReleaseNotice>();
  const userGameData = ref<EventInfo>();
  const taskList = ref<LearningTask[]>([]);
  const planList = ref<PlanGroup[]>([]);

  const token = computed(() => stored.get('TOKEN_QM'));
  watch(
    token,
    () => {
      userGameData.value = undefined;
      taskList.value = [];
      planList.value = [];
    },
    { flush: 'sync' },
  );

  /** Hands on what a call brings, unless it fails or another user has logged in meanwhile. */
  async function take<Data>(call: Promise<ApiResponse<Data>>, use: (data: Data) => void) {
    const asker = token.value;
    const reply = await call.catch(() => undefined); // $http has told the user
    if (reply?.code === 200 && asker === token.value) use(reply.data);
    return reply;
  }

  async function refreshGames() {
    const reply = await take($http.getGameList(), (games) =>
      stored.set('game_object', Object.fromEntries(games.map((game) => [game.name, game])) as GameMap),
    );
    if (reply && reply.code !== 200) toast(reply.msg);
  }

  function refresh() {
    if (token.value) {
      void $loginSucc.getUserInfo({ silent: true });
      void take($http.getMyEventEntry(), ({ event }) => (userGameData.value = event ?? userGameData.value));
      const id = stored.get('USER_INFO')?.id;
      if (id) void take($http.myTasks({ user_id: id }), ({ list }) => (taskList.value = list ?? []));
      void take($http.zinPlanList(), (groups) => (planList.value = groups));
    }
    void take($http.releasePopup(), (news) => (notice.value = news.stateCode === 1 ? news : undefined));
    void refreshGames();
    void take($http.getBanner(), (banners) => (bannerData.value = banners.filter(({ status }) => status)));
  }

  return { bannerData, notice, userGameData, taskList, planList, refresh };
}
