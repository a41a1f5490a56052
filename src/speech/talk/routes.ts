/*
 * Maps the talk path to a page that loads on demand.
 */
import type { Route } from '@/platform/pages/index.ts';

export const talkRoutes: Route[] = [
  { path: 'pages/zintalk/index', view: () => import('./TalkPage.vue'), noScroll: true },
];
