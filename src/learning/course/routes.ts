import type { Route } from '@/platform/pages/index.ts';

/** Pages of tasks, lists, the choice of a course, its map and history. */
export const courseRoutes: Route[] = [
  { path: 'pages/dome2/unitList', view: () => import('../tasks/UnitListPage.vue') },
  { path: 'pages/dome2/vocabularyTraining/vocabularyList', view: () => import('../tasks/WordListPage.vue') },
  {
    path: 'pages/dome2/levelListNew',
    view: () => import('./MapPage.vue'),
    noScroll: true,
    noSwipeBack: true,
  },
];
