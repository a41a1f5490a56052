import type { Route } from '@/platform/pages/index.ts';

/** A page with all widgets, for developers. No other page links to it. */
export const widgetRoutes: Route[] = [
  { path: 'pages/index/index', view: () => import('./gallery/GalleryPage.vue') },
];
