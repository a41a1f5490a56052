/*
 * Ties the path of each course page to a function that imports its view, so a view is loaded only
 * when that function is called. The paths have no leading slash here, while callers such as
 * `goToMap` write one.
 */
import type { Route } from '@/platform/pages/index.ts';

/** Pages of tasks, lists, the choice of a course, its map and history. */
export const courseRoutes: Route[] = [
  { path: 'pages/dome2/unitList', view: () => import('../tasks/UnitListPage.vue') },
  { path: 'pages/dome2/schoolBookList', view: () => import('../tasks/BookListPage.vue') },
  { path: 'pages/dome2/vocabularyTraining/taskList', view: () => import('../tasks/TaskPage.vue') },
  { path: 'pages/dome2/vocabularyTraining/vocabularyList', view: () => import('../tasks/WordListPage.vue') },
  { path: 'pages/dome2/vocabularyTraining/index', view: () => import('./LexiconPage.vue') },
  { path: 'pages/dome2/leaveList', view: () => import('./HomePage.vue'), noSwipeBack: true },
  { path: 'pages/dome2/cikuList', view: () => import('./GroupsPage.vue'), noSwipeBack: true },
  {
    path: 'pages/dome2/coursePackage',
    view: () => import('./PackagePage.vue'),
    noScroll: true,
    noSwipeBack: true,
  },
  {
    path: 'pages/dome2/levelListNew',
    // `goToMap` looks for this path in the page stack and opens it otherwise, so both have to
    // change together.
    view: () => import('./MapPage.vue'),
    noScroll: true,
    noSwipeBack: true,
  },
  {
    path: 'pages/dome2/historyList',
    view: () => import('./HistoryPage.vue'),
    noScroll: true,
    noSwipeBack: true,
  },
];
