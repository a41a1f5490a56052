import type { Component } from 'vue';
import type { Route } from '@/platform/pages/index.ts';

/** These pages link to one another and share most of their components, so they are loaded as one bundle. */
const pagesOf =
  <Name extends string>(folder: string, load: () => Promise<Record<Name, Component>>) =>
  (path: string, name: Name): Route => ({
    path: `${folder}/${path}`,
    view: () => load().then((pages) => ({ default: pages[name] })),
    noSwipeBack: true,
  });

const root = pagesOf('pages/dome2', () => import('./pages.ts'));
const corner = pagesOf('pages/dome2/esportWordTraining', () => import('../corner/pages.ts'));

/** Pages of word roots, and the corner with the tile game. */
export const rootRoutes: Route[] = [
  root('l8_dome', 'CategoryPage'),
  root('levelList', 'LevelsPage'),
  root('rootList', 'RootListPage'),
  root('rootLearn', 'LearnPage'),
  root('rootExplain', 'ExplainPage'),
  root('rootPractice', 'PracticePage'),
  root('wordDetail', 'WordPage'),
  root('wordTrain', 'WordTrainPage'),
  root('unitTest', 'UnitTestPage'),

  corner('esportHome', 'HomePage'),
  corner('esportIndex', 'ArenaPage'),
  corner('esportDome', 'GamePage'),
];
