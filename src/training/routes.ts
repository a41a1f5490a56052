import type { Route } from '@/platform/pages/index.ts';

const coursePage = () => import('./classroom/CoursePage.vue');
const stagePage = () => import('./stage/StagePage.vue');
const stagePreview = () => import('./stage/StagePreview.vue');
const groupRecord = () => import('./reports/GroupRecordPage.vue');
const levelPage = () => import('./level/LevelPage.vue');
const drillPage = () => import('./drill/DrillPage.vue');

export const trainingRoutes: Route[] = [
  {
    path: 'pages/tabbar/classroom/trainIndex',
    view: () => import('./classroom/ClassroomPage.vue'),
    tab: true,
    noSwipeBack: true,
  },
  { path: 'pages/tabbar/classroom/trainIndexTwo', view: coursePage, noSwipeBack: true },
  { path: 'pages/tabbar/classroom/index', view: coursePage, props: { isTab: true }, noSwipeBack: true },
  { path: 'pages/tabbar/classroom/courseWeb', view: () => import('./classroom/CourseWebPage.vue') },
  { path: 'pages/tabbar/classroom/play', view: () => import('./classroom/VideoPage.vue') },

  { path: 'pages/train/element/elementTrain', view: stagePage, noScroll: true },
  {
    path: 'pages/train/element/elementTrainRecord',
    view: stagePage,
    props: { isRecord: true },
    noScroll: true,
  },
  {
    path: 'pages/train/element/nineWordList',
    view: () => import('./stage/WordListPage.vue'),
    noScroll: true,
  },
  { path: 'pages/train/element/lexWordDetails', view: () => import('./stage/WordPage.vue'), noScroll: true },
  { path: 'pages/train/junior/juniorTrain', view: stagePreview, noScroll: true },
  { path: 'pages/train/high/highTrain', view: stagePreview, noScroll: true },
  {
    path: 'pages/train/junior/juniorTrainLevel',
    view: stagePreview,
    props: { sample: { name: '初中组关卡', enName: 'Junior School Levels' } },
    noScroll: true,
  },
  {
    path: 'pages/train/high/highTrainLevel',
    view: stagePreview,
    props: { sample: { name: '高中组关卡', enName: 'High School Levels' } },
    noScroll: true,
  },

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

  {
    path: 'pages/train/element/elementTrainSettlement',
    view: () => import('./reports/LevelSettlement.vue'),
    noScroll: true,
  },
  { path: 'pages/train/element/answerSheet', view: groupRecord, noScroll: true },
  { path: 'pages/train/element/trackSheet', view: groupRecord, props: { isTrack: true }, noScroll: true },
  {
    path: 'pages/reviewTrain/elementTrainSettlement',
    view: () => import('./reports/ReviewSettlement.vue'),
    noScroll: true,
  },
  {
    path: 'pages/reviewTrain/answerSheet',
    view: () => import('./reports/ReviewSheetPage.vue'),
    noScroll: true,
  },
];
