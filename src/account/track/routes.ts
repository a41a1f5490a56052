/*
 * Maps the track page and three numbered result pages to views; the result pages share one
 * component and differ in `of`.
 */
import type { Route } from '@/platform/pages/index.ts';

const result = (number: 1 | 2 | 3, of: string): Route => ({
  path: `pages/myTrajectory/training-result${number}`,
  view: () => import('./ResultPage.vue'),
  props: { of },
});

export const trackRoutes: Route[] = [
  { path: 'pages/myTrajectory/training-track', view: () => import('./TrackPage.vue') },
  result(1, 'match'),
  result(2, 'game'),
  result(3, 'day'),
];
