import type { Route } from '@/platform/pages/index.ts';
import { kinds } from './timed/kinds.ts';

const timedPages = Object.keys(kinds).flatMap((alias): Route[] => [
  {
    path: `pages/esports/integrala_games/integrala_${alias}`,
    view: () => import('./timed/TimedPage.vue'),
    props: { alias, at: 'stage' },
    noScroll: true,
    noSwipeBack: true,
  },
  {
    path: `pages/esports/ai_games/ai_game_${alias}_detail`,
    view: () => import('./timed/TimedPage.vue'),
    props: { alias, at: 'ai' },
    noScroll: true,
    noSwipeBack: true,
  },
]);

export const competitionRoutes: Route[] = [...timedPages];
