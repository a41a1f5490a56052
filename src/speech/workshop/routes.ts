import type { Route } from '@/platform/pages/index.ts';

/** Test pages for speech recognition and keyboard input. No page links to them. */
export const workshopRoutes: Route[] = [
  {
    path: 'pages/index/txvoice',
    view: () => import('./SpellingPage.vue'),
    bar: { title: '语音识别asr', look: 'plain' },
  },
  { path: 'pages/component/demo/demo', view: () => import('./LivePage.vue'), noSwipeBack: true },
  { path: 'pages/txasr/page-head', view: () => import('./SentencePage.vue') },
  {
    path: 'pages/games/sentenceRecognizer/sentenceRecognizer',
    view: () => import('./RecogniserPage.vue'),
    noSwipeBack: true,
  },
  { path: 'pages/keybpardTest', view: () => import('./KeyboardPage.vue') },
  { path: 'pages/demo/demo', view: () => import('./GuidePage.vue'), landscape: true },
];
