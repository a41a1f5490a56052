/*
 * Lists the routes of the training page and the result page. Two addresses share the result page,
 * and one of them passes it `showsAnswers`.
 */
import type { Route } from '@/platform/pages/index.ts';

const pages = 'pages/dome2/vocabularyTraining';

/** Pages of trainings, tests and their results. */
export const trainingRoutes: Route[] = [
  { path: `${pages}/vocabularyDetailTrain`, view: () => import('./TrainingPage.vue'), noScroll: true },
  { path: `${pages}/trainListFirst`, view: () => import('./ResultPage.vue'), noScroll: true },
  {
    path: `${pages}/trainList`,
    view: () => import('./ResultPage.vue'),
    props: { showsAnswers: true },
    noScroll: true,
  },
];
