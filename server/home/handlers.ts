import { games } from '../games/catalog.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { banners } from './banners.ts';
import { plans, schoolEvent, tasks } from './demo.ts';
import { homePanel, newestApp, notice } from './notice.ts';

/** Who belongs to which competition point, by user id. */
const members = new Map([[schoolEvent.point_id, new Set<number>()]]);

/** Pupils of the school are entered for its event; they join its point when they first open it. */
const isEntered = (school: string) => school === '向阳小学';

export const homeArea: Area = {
  visitors: {
    getGameList: () => [...games],
    getBanner: () => banners,
    releasePopup: () => notice,
    getUpdateAppInfo: () => newestApp,
  },
  users: {
    getMyEventEntry: (_, { info }) => (isEntered(info.school_name) ? { event: schoolEvent } : {}),
    checkPointUser: ({ code }, { info }) => members.get(code)?.has(info.id) ?? false,
    addPointUser({ code }, { info }) {
      const point = members.get(code);
      if (!point) throw new Refusal('没有找到这个赛点');
      point.add(info.id);
      return { event_id: schoolEvent.id };
    },
    myTasks: (_, { info }) => ({ list: tasks[info.phone] ?? [] }),
    zinPlanList: (_, { info }) => plans[info.phone] ?? [],
  },
  panel: homePanel,
};
