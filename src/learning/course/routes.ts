import type { Route } from '@/platform/pages/index.ts';

/** Pages of tasks, lists, the choice of a course, its map and history. */
export const courseRoutes: Route[] = [];
