import type { Route } from '@/platform/pages/index.ts';

export const homeRoutes: Route[] = [
  {
    path: 'pages/tabbar/home/index',
    view: () => import('./HomePage.vue'),
    tab: true,
    noSwipeBack: true,
    noScroll: true,
  },
  { path: 'pages/tabbar/home/preIndex', view: () => import('./ConsentPage.vue') },
  { path: 'pages/tabbar/home/search', view: () => import('./SearchPage.vue') },
  { path: 'pages/tabbar/home/bannerBox', view: () => import('./BannerWebPage.vue') },
  { path: 'pages/tabbar/home/darlWeb', view: () => import('./BrandWebPage.vue') },
  { path: 'pages/tabbar/home/autoLoginView', view: () => import('./PenPage.vue') },
];
