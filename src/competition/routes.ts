/*
 * Builds the table of competition pages: each entry pairs a path with a function that loads its
 * component. Several paths share one component and differ in props such as `at`, `series` or
 * `sheet`. The paths of the timed games are derived from the keys of `kinds`; the others are
 * written out in groups and joined at the end. The paths have no leading slash, while the
 * addresses given to `redirect` start with one.
 */
import type { Route } from '@/platform/pages/index.ts';
import { kinds } from './timed/kinds.ts';

/**
 * Each key gives two pages. For `jspc` they are `integrala_games/integrala_jspc` with `at:
 * 'stage'` and `ai_games/ai_game_jspc_detail` with `at: 'ai'`. `useAiGames` composes the second
 * address from the alias in the same way, so the two patterns must change together.
 */
const timedPages = Object.keys(kinds).flatMap((alias): Route[] => [
  {
    path: `pages/esports/integrala_games/integrala_${alias}`,
    view: () => import('./timed/TimedPage.vue'),
    props: { alias, at: 'stage' },
    noScroll: true,
    noSwipeBack: true,
  },
  {
    path: `pages/esports/ai_games/ai_game_${alias}_detail`,
    view: () => import('./timed/TimedPage.vue'),
    props: { alias, at: 'ai' },
    noScroll: true,
    noSwipeBack: true,
  },
]);

/**
 * Loaders that several routes share have a name. The `import()` sits inside a function, so a
 * component is requested when that function is called, not when this table is built.
 */
const stageLobby = () => import('./lobby/StageLobby.vue');
const lobby = () => import('./points/PointsLobby.vue');
const answers = () => import('./points/AnswerSheet.vue');
/**
 * Spread into the three routes of the answer sheet, which add their own `path` and `props`. Their
 * `at` values are the keys of `venues`: `match`, `series` and `ai`.
 */
const answering = { view: answers, noScroll: true, noSwipeBack: true };
/**
 * The `sheet` prop of its routes is a key of `sheets`. The path ending in `ai_game_result_1` takes
 * `aiSet`, because the `ai` venue leads there after a set of questions.
 */
const sheet = () => import('./results/ResultSheet.vue');

const eventPages: Route[] = [
  {
    path: 'pages/esports/integrala_index',
    view: () => import('./events/CompetitionHub.vue'),
    noScroll: true,
    noSwipeBack: true,
  },
  { path: 'pages/esports/integrala_game_info_list', view: () => import('./events/EventList.vue') },
  {
    path: 'pages/esports/integrala_school_game_list',
    // `seriesLists` in the venues leads here after a match of type `match_school` or
    // `match_challenge`, so this path is written there too.
    view: () => import('./events/EventList.vue'),
    props: { series: true },
  },
  { path: 'pages/esports/integrala_grand_game_list', view: () => import('./events/GrandSlamList.vue') },
  { path: 'pages/esports/integrala_game_exam_info', view: () => import('./events/EventCard.vue') },
  {
    path: 'pages/esports/integrala_game_exam_info_school',
    view: () => import('./events/EventCard.vue'),
    props: { series: true },
  },
  {
    path: 'pages/esports/integrala_game_ranking',
    view: () => import('./ranking/RankingPage.vue'),
    noScroll: true,
  },
  { path: 'pages/esports/integrala_game_level', view: () => import('./events/StageList.vue') },
  {
    path: 'pages/esports/integrala_game_level_school',
    // For `match_org`, a finished series match leads here instead of to the list of events.
    view: () => import('./events/StageList.vue'),
    props: { series: true },
  },
];

const placePages: Route[] = [
  { path: 'pages/esports/integrala_game_point', view: () => import('./places/PointFinder.vue') },
  { path: 'pages/esports/integrala_game_exam', view: () => import('./places/ExamList.vue') },
  { path: 'pages/esports/select_city', view: () => import('./places/CityPicker.vue'), noScroll: true },
];

const menuPages: Route[] = [
  { path: 'pages/esports/integralaMenu', view: () => import('./events/StageMenu.vue') },
  {
    path: 'pages/esports/integrala_game1',
    view: () => import('./pictures/PicturePairs.vue'),
    noScroll: true,
  },
];

const scores = () => import('./revival/RevivalScores.vue');
const revivalPages: Route[] = [
  { path: 'pages/resurrection/resurrection', view: () => import('./revival/RevivalHub.vue') },
  { path: 'pages/resurrection/phase1', view: lobby, props: { at: 'revival' }, noScroll: true },
  { path: 'pages/resurrection/phase2', view: stageLobby, props: { revival: true }, noScroll: true },
  { path: 'pages/resurrection/score-phase1', view: scores, props: { phase: 1 } },
  { path: 'pages/resurrection/score-phase2', view: scores, props: { phase: 2 } },
];

const entry = () => import('./finals/FinalEntry.vue');
const groupMatch = () => import('./finals/GroupMatch.vue');
/**
 * The kind is both the end of the path and a prop. These paths share the prefix
 * `integrala_games/integrala_` with the timed pages, so a kind must not equal a timed alias.
 */
const finalPages: Route[] = [
  ...(['wzbzbs', 'wzbzbs_school', 'ryjfs'] as const).map((kind): Route => ({
    path: `pages/esports/integrala_games/integrala_${kind}`,
    view: groupMatch,
    props: { kind },
    noScroll: true,
    noSwipeBack: true,
  })),
  {
    path: 'pages/esports/integrala_games/ryjfs-result',
    view: () => import('./finals/SeatResult.vue'),
    noScroll: true,
  },
  { path: 'pages/esports/integrala_games/final/beforeEnter', view: entry, noScroll: true },
  {
    path: 'pages/esports/integrala_games/final/beforeEnterSchool',
    view: entry,
    props: { series: true },
    noScroll: true,
  },
];

export const competitionRoutes: Route[] = [
  ...finalPages,
  ...eventPages,
  ...placePages,
  ...menuPages,
  ...timedPages,
  { path: 'pages/esports/ai_games/create_room', view: () => import('./setup/SetUpPage.vue'), noScroll: true },
  {
    path: 'pages/esports/promotion/integrala_game_list_2',
    view: stageLobby,
    noScroll: true,
  },
  {
    path: 'pages/esports/promotion/integrala_game_list_1',
    view: lobby,
    props: { at: 'points' },
    noScroll: true,
  },
  {
    path: 'pages/esports/promotion/integrala_game_list_1_school',
    view: lobby,
    props: { at: 'series' },
    noScroll: true,
  },
  ...revivalPages,
  { path: 'pages/esports/integrala_game_detail', ...answering, props: { at: 'match' } },
  { path: 'pages/esports/integrala_game_detail_school', ...answering, props: { at: 'series' } },
  { path: 'pages/esports/ai_games/ai_game_detail_1', ...answering, props: { at: 'ai' } },
  { path: 'pages/esports/integrala_game_result', view: sheet, props: { sheet: 'stage' }, noScroll: true },
  {
    path: 'pages/esports/integrala_game_result_school',
    view: sheet,
    props: { sheet: 'series' },
    noScroll: true,
  },
  { path: 'pages/esports/ai_games/ai_game53_result', view: sheet, props: { sheet: 'ai' }, noScroll: true },
  { path: 'pages/esports/ai_games/ai_game_result_1', view: sheet, props: { sheet: 'aiSet' }, noScroll: true },
];
