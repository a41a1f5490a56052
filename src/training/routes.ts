import type { Route } from '@/platform/pages/index.ts';

const levelPage = () => import('./level/LevelPage.vue');
const drillPage = () => import('./drill/DrillPage.vue');

export const trainingRoutes: Route[] = [
  {
    path: 'pages/train/element/elementTrainLevel',
    view: levelPage,
    props: { kind: 'element' },
    noScroll: true,
  },
  { path: 'pages/reviewTrain/elementTrainLevel', view: levelPage, props: { kind: 'review' }, noScroll: true },
  {
    path: 'pages/train/element/elementTrainMatch',
    view: drillPage,
    props: { owner: 'element' },
    noScroll: true,
  },
  {
    path: 'pages/reviewTrain/elementTrainMatch',
    view: drillPage,
    props: { owner: 'review' },
    noScroll: true,
  },
];
