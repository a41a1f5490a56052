import type { Route } from '@/platform/pages/index.ts';

const spokenTest = () => import('./SpokenTest.vue');

export const testRoutes: Route[] = [
  {
    path: 'pages/zinmaster/oralAssessment_socket',
    view: spokenTest,
    props: { kind: 'narration' },
    landscape: true,
    noScroll: true,
  },
];
