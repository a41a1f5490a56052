import type { Route } from '@/platform/pages/index.ts';

/** Pages of word roots, and the corner with the tile game. */
export const rootRoutes: Route[] = [];
