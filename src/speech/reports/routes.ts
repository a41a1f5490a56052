import type { Route } from '@/platform/pages/index.ts';

const report = () => import('./AssessmentReport.vue');

export const reportRoutes: Route[] = [
  {
    path: 'pages/zinmaster/report/report_stxs',
    view: report,
    props: { kind: 'narration' },
    landscape: true,
  },
];
