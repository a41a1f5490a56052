/*
 * Gathers the routes of the four learning areas into one list, in a fixed order: words, training,
 * courses, roots.
 */
import type { Route } from '@/platform/pages/index.ts';
import { wordRoutes } from './card/routes.ts';
import { courseRoutes } from './course/routes.ts';
import { rootRoutes } from './roots/routes.ts';
import { trainingRoutes } from './training/routes.ts';

export const learningRoutes: Route[] = [...wordRoutes, ...trainingRoutes, ...courseRoutes, ...rootRoutes];
