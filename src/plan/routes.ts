import { stored } from '@/core/stored.ts';
import type { Route } from '@/platform/pages/index.ts';

const hubPage = () => import('./HubPage.vue');
const wordBook = () => import('./books/WordBook.vue');
const cardPage = () => import('./day/CardPage.vue');

let lastUser: number | undefined;
/** The logged-in user, or the last one after a log-out. */
const user = () => (lastUser = stored.get('USER_INFO')?.id ?? lastUser);

const pages: Route[] = [
  { path: 'pages/lexicon/vocabulary_index', view: hubPage, noScroll: true },
  { path: 'pages/lexicon/vocabulary_index_plan', view: hubPage, noScroll: true },
  { path: 'pages/planZin/planZinHome', view: () => import('./PlansPage.vue') },
  { path: 'pages/planZin/wordClickThesaurusGroupList', view: () => import('./EntrancePage.vue') },
  {
    path: 'pages/planZin/wordClockNewWordsPad',
    view: wordBook,
    props: { kind: 'plans' },
    noScroll: true,
  },
  {
    path: 'pages/planZin/wordClockTrainNewWordsPad',
    view: wordBook,
    props: { kind: 'training' },
    noScroll: true,
  },
  {
    path: 'pages/planZin/wordClockTrainWordList',
    view: wordBook,
    props: { kind: 'course' },
    noScroll: true,
  },
  {
    path: 'pages/planZin/wordClockCollectionsBook',
    view: wordBook,
    props: { kind: 'favourites' },
    noScroll: true,
  },
  {
    path: 'pages/planZin/wordClickListofNationalLadderViews',
    view: () => import('./ladder/LadderPage.vue'),
    noScroll: true,
  },
  { path: 'pages/planZin/workClickUserMySelfView', view: () => import('./account/AccountPage.vue') },
  { path: 'pages/planZin/workClickBadgeDetailsView', view: () => import('./account/BadgePage.vue') },
  { path: 'pages/planZin/workClickIntegraldetailsView', view: () => import('./account/PointsPage.vue') },
  {
    path: 'pages/planZin/wordClickInvitedRecordList',
    view: () => import('./account/InvitationsPage.vue'),
    noScroll: true,
  },
  { path: 'pages/planZin/createdPlanZin', view: () => import('./create/CreatePage.vue') },
  { path: 'pages/planZin/wordClockSignInCalendar', view: () => import('./day/CalendarPage.vue') },
  { path: 'pages/planZin/workClickLearnWordsList', view: () => import('./day/DayPage.vue') },
  { path: 'pages/planZin/wordClockDetailContentView', view: cardPage, noScroll: true },
  {
    path: 'pages/planZin/wordClockTrainDetailContentView',
    view: cardPage,
    props: { isTraining: true },
    noScroll: true,
  },
  {
    path: 'pages/planZin/wordClockPreliminaryGame',
    view: () => import('./day/TestPage.vue'),
    noSwipeBack: true,
    noScroll: true,
  },
  { path: 'pages/planZin/wordClockAnwsereEndResult', view: () => import('./day/ResultPage.vue') },
  { path: 'pages/planZin/wordClickResultWordList', view: () => import('./day/AnswersPage.vue') },
];

/** All these pages show data of the user, who can change in another tab. */
export const planRoutes = pages.map((route) => ({ ...route, owner: user }));
