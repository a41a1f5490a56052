import type { Route } from '@/platform/pages/index.ts';
import type { hubs } from './hubs.ts';

const hub = (path: string, kind: keyof typeof hubs, isUpright = false): Route => ({
  path,
  view: () => import('./AssessmentHub.vue'),
  props: { kind },
  landscape: !isUpright,
  noScroll: true,
});

export const hubRoutes: Route[] = [
  hub('pages/zinmaster/oralAssessment', 'assessment'),
  hub('pages/zinread/list', 'readingList'),
  hub('pages/zinread/index', 'reading', true),
  {
    path: 'pages/zinmaster/oralAssessment_detail',
    view: () => import('./TestDetail.vue'),
    landscape: true,
  },
  { path: 'pages/zinmaster/masterRoomList', view: () => import('./TaskList.vue') },
  { path: 'pages/zinmaster/oralAssessment_wzyd', view: () => import('./ArticlePage.vue') },
];
