/*
 * Maps two address pages to views that are imported only when the route's function runs.
 */
import type { Route } from '@/platform/pages/index.ts';

const here = 'pages/tabbar/userCenter';

export const addressRoutes: Route[] = [
  { path: `${here}/address/index`, view: () => import('./AddressesPage.vue') },
  { path: `${here}/address/addressDetail`, view: () => import('./AddressPage.vue') },
];
