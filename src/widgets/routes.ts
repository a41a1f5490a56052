import type { Route } from '@/platform/pages/index.ts';

/** No page leads here: all widgets on one page, for a look at them. */
export const widgetRoutes: Route[] = [
  { path: 'pages/index/index', view: () => import('./gallery/GalleryPage.vue') },
];
