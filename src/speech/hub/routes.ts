import type { Route } from '@/platform/pages/index.ts';

export const hubRoutes: Route[] = [];
