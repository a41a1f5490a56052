import type { Route } from '@/platform/pages/index.ts';

export const homeRoutes: Route[] = [
  {
    path: 'pages/tabbar/home/index',
    view: () => import('./HomePage.vue'),
    tab: true,
    noSwipeBack: true,
    noScroll: true,
  },
];
