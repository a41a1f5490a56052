import type { Route } from '@/platform/pages/index.ts';
import { hubRoutes } from './hub/routes.ts';
import { reportRoutes } from './reports/routes.ts';
import { talkRoutes } from './talk/routes.ts';
import { testRoutes } from './tests/routes.ts';
import { workshopRoutes } from './workshop/routes.ts';
import { writingRoutes } from './writing/routes.ts';

export const speechRoutes: Route[] = [
  ...hubRoutes,
  ...testRoutes,
  ...reportRoutes,
  ...talkRoutes,
  ...writingRoutes,
  ...workshopRoutes,
];
