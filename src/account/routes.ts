import type { Route } from '@/platform/pages/index.ts';
import { addressRoutes } from './addresses/routes.ts';
import { centreRoutes } from './centre/routes.ts';
import { paymentRoutes } from './payment/routes.ts';
import { trackRoutes } from './track/routes.ts';
import { webRoutes } from './web/routes.ts';

export const accountRoutes: Route[] = [
  { path: 'pages/login/login', view: () => import('./login/LoginPage.vue'), noSwipeBack: true },
  { path: 'pages/tabbar/userCenter/baiduface', view: () => import('./face/FacePage.vue') },
  { path: 'pages/tabbar/userCenter/dressUp/dressUp', view: () => import('./skins/SkinPage.vue') },
  {
    path: 'pages/tabbar/userCenter/userInfo',
    view: () => import('./profile/ProfilePage.vue'),
    noSwipeBack: true,
  },
  { path: 'pages/tabbar/userCenter/level/level', view: () => import('./level/LevelPage.vue') },
  ...centreRoutes,
  ...addressRoutes,
  ...paymentRoutes,
  ...trackRoutes,
  ...webRoutes,
];
