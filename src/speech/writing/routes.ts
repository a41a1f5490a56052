import type { Route } from '@/platform/pages/index.ts';

export const writingRoutes: Route[] = [
  { path: 'pages/zinmaster/oralAssessment_writing', view: () => import('./WritingPage.vue') },
  { path: 'pages/zinmaster/report/report_yyxz', view: () => import('./WritingReport.vue') },
];
