/*
 * Maps the pages under one path prefix to views imported on demand. Some views lie in neighbouring
 * folders, so moving those folders means changing the imports here.
 */
import type { Route } from '@/platform/pages/index.ts';

const here = 'pages/tabbar/userCenter';

export const centreRoutes: Route[] = [
  { path: `${here}/index`, view: () => import('./CentrePage.vue'), tab: true, noSwipeBack: true },
  { path: `${here}/championshipList`, view: () => import('../level/PointsPage.vue') },
  { path: `${here}/setting`, view: () => import('../settings/SettingsPage.vue') },
  { path: `${here}/passWordSet`, view: () => import('../settings/PasswordPage.vue') },
  { path: `${here}/logOff`, view: () => import('../settings/LogOffPage.vue') },
];
