import type { Route } from '@/platform/pages/index.ts';
import { paths, spokenKinds } from '../paths.ts';

export const reportRoutes: Route[] = spokenKinds.map((kind) => ({
  path: paths[kind].report.slice(1),
  view: () => import('./AssessmentReport.vue'),
  props: { kind },
  landscape: true,
}));
