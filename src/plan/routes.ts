import type { Route } from '@/platform/pages/index.ts';

const hubPage = () => import('./HubPage.vue');

export const planRoutes: Route[] = [
  { path: 'pages/lexicon/vocabulary_index', view: hubPage },
  { path: 'pages/lexicon/vocabulary_index_plan', view: hubPage },
  { path: 'pages/planZin/planZinHome', view: () => import('./PlansPage.vue') },
  { path: 'pages/planZin/wordClickThesaurusGroupList', view: () => import('./EntrancePage.vue') },
];
