import type { Route } from '@/platform/pages/index.ts';
import { homeRoutes } from '@/home/routes.ts';
import { accountRoutes } from '@/account/routes.ts';
import { gameRoutes } from '@/games/routes.ts';
import { competitionRoutes } from '@/competition/routes.ts';
import { learningRoutes } from '@/learning/routes.ts';
import { libraryRoutes } from '@/library/routes.ts';
import { mascotRoutes } from '@/mascot/routes.ts';
import { planRoutes } from '@/plan/routes.ts';
import { speechRoutes } from '@/speech/routes.ts';
import { trainingRoutes } from '@/training/routes.ts';
import { widgetRoutes } from '@/widgets/routes.ts';

/** All pages of the app, from the lists of the features. The tabs are in the order of the tab bar. */
export const routes: Route[] = [
  ...homeRoutes,
  ...trainingRoutes,
  ...accountRoutes,
  ...gameRoutes,
  ...competitionRoutes,
  ...learningRoutes,
  ...libraryRoutes,
  ...planRoutes,
  ...speechRoutes,
  ...widgetRoutes,
  ...mascotRoutes,
];
