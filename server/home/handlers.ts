import { atPoint, entryOf, hasJoined, join } from '../codes/events.ts';
import { games } from '../games/catalog.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { banners } from './banners.ts';
import { plans, tasks } from './demo.ts';
import { homePanel, newestApp, notice } from './notice.ts';

export const homeArea: Area = {
  visitors: {
    getGameList: () => [...games],
    getBanner: () => banners,
    releasePopup: () => notice,
    getUpdateAppInfo: () => newestApp,
  },
  users: {
    getMyEventEntry: (_, user) => ({ event: entryOf(user) }),
    checkPointUser({ code }, user) {
      const event = atPoint(code);
      return event && hasJoined(event, user) ? { event_id: event.info.id } : null;
    },
    addPointUser({ code }, user) {
      const event = atPoint(code);
      if (!event) throw new Refusal('没有找到这个赛点');
      join(event, user);
      return { event_id: event.info.id };
    },
    myTasks: (_, { info }) => ({ list: tasks[info.phone] ?? [] }),
    zinPlanList: (_, { info }) => plans[info.phone] ?? [],
  },
  panel: homePanel,
};
