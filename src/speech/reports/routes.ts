import type { Route } from '@/platform/pages/index.ts';
import type { reports } from './reports.ts';

const report = (path: string, kind: keyof typeof reports): Route => ({
  path,
  view: () => import('./AssessmentReport.vue'),
  props: { kind },
  landscape: true,
});

export const reportRoutes: Route[] = [
  report('pages/zinmaster/report/report_stxs', 'narration'),
  report('pages/zinmaster/report/report_htsk', 'lecture'),
  report('pages/zinmaster/report/report_cjpy', 'dubbing'),
  report('pages/zinmaster/report/report_scfy', 'pronunciation'),
];
