import { games } from '../games/catalog.ts';
import type { Area } from '../http/handlers.ts';
import { banners } from './banners.ts';
import { homePanel, newestApp, notice } from './notice.ts';

export const homeArea: Area = {
  visitors: {
    getGameList: () => [...games],
    getBanner: () => banners,
    releasePopup: () => notice,
    getUpdateAppInfo: () => newestApp,
  },
  panel: homePanel,
};
