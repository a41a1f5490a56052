/*
 * Lists the word pages with their paths; each view is a dynamic import, so its code loads only
 * when `view` is called.
 */
import type { Route } from '@/platform/pages/index.ts';

const pages = 'pages/dome2/vocabularyTraining';

/** Pages about one word. */
export const wordRoutes: Route[] = [
  { path: `${pages}/vocabularyDetail`, view: () => import('./CardPage.vue'), noScroll: true },
  { path: `${pages}/vocabularyExpand`, view: () => import('./RelativesPage.vue'), noScroll: true },
  { path: 'workshop/phonics', view: () => import('./PhonicsSheet.vue') },
];
