import type { Route } from '@/platform/pages/index.ts';

/** No page leads here: every costume in every state, for whoever draws. */
export const mascotRoutes: Route[] = [{ path: 'workshop/mascot', view: () => import('./MascotSheet.vue') }];
