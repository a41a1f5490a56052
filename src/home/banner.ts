import type { BannerItem } from '@contract/records/home.ts';
import type { Address } from '@/platform/pages/index.ts';

export const gamesHub = '/pages/games/index';

/** The target of a banner. Servers use the same field for the games hub, pages of the app and web pages. */
export function bannerTarget({ url }: BannerItem) {
  if (url === gamesHub) return { kind: 'games' } as const;
  if (/^https?:\/\//i.test(url)) return { kind: 'web', url } as const;
  if (url.startsWith('/pages/')) return { kind: 'page', address: url as Address } as const;
  return undefined;
}
