/*
 * Gathers the routes of the account pages into one list, adding those of payment, track and web to
 * the ones declared here. Each view declared here is a function around a dynamic import, so the
 * code of a page is requested when its view is called and not when this list is built.
 */
import type { Route } from '@/platform/pages/index.ts';
import { paymentRoutes } from './payment/routes.ts';
import { trackRoutes } from './track/routes.ts';
import { webRoutes } from './web/routes.ts';

/**
 * Prefixes the path, so 'setting' becomes 'pages/tabbar/userCenter/setting'. The fields of `more`
 * are spread last and would replace a path or view given there.
 */
const ownPage = (path: string, view: Route['view'], more: Partial<Route> = {}): Route => ({
  path: `pages/tabbar/userCenter/${path}`,
  view,
  ...more,
});

/**
 * The login and guide pages lie outside the prefix of ownPage and therefore spell out their full
 * paths.
 */
export const accountRoutes: Route[] = [
  { path: 'pages/login/login', view: () => import('./login/LoginPage.vue'), noSwipeBack: true },
  { path: 'pages/guide_info/guide_info', view: () => import('./questionnaire/QuestionnairePage.vue') },
  ownPage('index', () => import('./centre/CentrePage.vue'), { tab: true, noSwipeBack: true, noScroll: true }),
  ownPage('userInfo', () => import('./profile/ProfilePage.vue'), { noSwipeBack: true }),
  ownPage('level/level', () => import('./level/LevelPage.vue')),
  ownPage('championshipList', () => import('./level/PointsPage.vue')),
  ownPage('dressUp/dressUp', () => import('./skins/SkinPage.vue')),
  ownPage('address/index', () => import('./addresses/AddressesPage.vue')),
  ownPage('address/addressDetail', () => import('./addresses/AddressPage.vue')),
  ownPage('setting', () => import('./settings/SettingsPage.vue')),
  ownPage('passWordSet', () => import('./settings/PasswordPage.vue')),
  ownPage('logOff', () => import('./settings/LogOffPage.vue')),
  ownPage('baiduface', () => import('./face/FacePage.vue')),
  ownPage('facialCollection', () => import('./face/PupilFacePage.vue')),
  ownPage('teacher/classList', () => import('./teacher/ClassesPage.vue')),
  ownPage('teacher/studentList', () => import('./teacher/PupilsPage.vue')),
  ...paymentRoutes,
  ...trackRoutes,
  ...webRoutes,
];
