import type { Route } from '@/platform/pages/index.ts';

/** Pages of the word card, its training, tests and results. */
export const wordRoutes: Route[] = [];
