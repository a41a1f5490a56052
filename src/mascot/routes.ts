import type { Route } from '@/platform/pages/index.ts';

/** Shows designers every costume in every state. No page links to it. */
export const mascotRoutes: Route[] = [{ path: 'workshop/mascot', view: () => import('./MascotSheet.vue') }];
