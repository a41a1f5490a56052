/*
 * Opens a web target for everyone, but lets `checkInfo` decide first for pages and games. A banner
 * without a target does nothing.
 */
import type { BannerItem } from '@contract/records/home.ts';
import { stored } from '@/core/stored.ts';
import { isOnline } from '@/platform/network.ts';
import { usePage } from '@/platform/pages/index.ts';
import { bannerTarget, gamesHub } from './banner.ts';

/** Opens a banner's target. `checkInfo` stops visitors where a logged-in user is needed. */
export function useBannerEntry(checkInfo: () => boolean) {
  const { open } = usePage();
  return (banner: BannerItem) => {
    const target = bannerTarget(banner);
    if (target?.kind === 'web')
      void open('/pages/tabbar/home/bannerBox', { url: target.url, screenDirection: banner.h5_show_type });
    if (target?.kind === 'page' && checkInfo()) void open(target.address);
    // `checkInfo` comes first, so the connection is checked only for those who pass it.
    if (target?.kind === 'games' && checkInfo() && isOnline())
      void open(gamesHub, { game_object: stored.get('game_object') });
  };
}
