import type { Route } from '@/platform/pages/index.ts';
import { roomGames } from './catalog.ts';

type Page = Omit<Route, 'path'>;

const practiceCreator: Page = {
  view: () => import('./create/RoomCreator.vue'),
  props: { kind: 'practice' },
  noScroll: true,
};

const resultsPage = (page: string): Page => ({
  view: () => import('./results/ResultsPage.vue'),
  props: { page },
});

/**
 * What every game has besides its own page, by the ending of the path: `pages/games/pcjj/game_pcjj_find_room`.
 * One component serves all games; it is given the game's `alias`.
 */
const commonPages: Record<string, Page> = {
  _find_room: { view: () => import('./lobby/RoomLobby.vue'), noScroll: true },
  _pipei_room: { view: () => import('./hall/MatchingHall.vue'), noScroll: true },
  _create_room: { ...practiceCreator, props: { kind: 'online' } },
  _rank: resultsPage('rank'),
  _rank_detail: resultsPage('rank_detail'),
};

/** Nobody can practise a letter chain alone: its practice begins with the room for another game. */
const practicePages = (alias: string): Record<string, Page> =>
  alias === 'zmjl'
    ? { _exercise_room: practiceCreator }
    : {
        _exercise_room: { view: () => import('./lobby/PracticeLobby.vue'), noScroll: true },
        _exercise_create_room: practiceCreator,
      };

const pagesOf = ({ alias, view, sharesView }: (typeof roomGames)[number]): Route[] => {
  const path = `pages/games/${alias}/game_${alias}`;
  const common = Object.entries({ ...commonPages, ...practicePages(alias) }).map(([ending, route]) => ({
    ...route,
    path: path + ending,
    props: { ...route.props, alias },
  }));
  const props = sharesView && { alias };
  return [{ path, view, props, noScroll: true, noSwipeBack: true }, ...common];
};

/** No page leads to the first two. */
const sketches: Route[] = [
  { path: 'pages/index/game', view: () => import('./demo/LetterGridPage.vue') },
  { path: 'pages/game_round_1/start', view: () => import('./demo/RoundCard.vue') },
  { path: 'pages/game_round_1/game', view: () => import('./demo/RoundPage.vue'), noScroll: true },
];

export const gameRoutes: Route[] = [
  { path: 'pages/games/index', view: () => import('./hub/GamesHub.vue'), noScroll: true, noSwipeBack: true },
  { path: 'pages/games/game_rules', view: () => import('./hub/GameRules.vue'), noScroll: true },
  {
    path: 'pages/games/createdRoom/createdRoom1',
    view: () => import('./create/SharedCreator.vue'),
    noScroll: true,
  },
  {
    ...resultsPage('exercise_result'),
    path: 'pages/games/jspc/game_jspc_exercise_result',
    props: { page: 'exercise_result', alias: 'jspc' },
  },
  ...roomGames.flatMap(pagesOf),
  {
    path: 'pages/games/rankList',
    view: () => import('./results/Leaderboard.vue'),
    noScroll: true,
    noSwipeBack: true,
  },
  {
    path: 'pages/games/game_equipment_test',
    view: () => import('./device/DeviceTest.vue'),
    noScroll: true,
    noSwipeBack: true,
  },
  {
    path: 'pages/esports/integrala_games/integrala_pcjj',
    view: () => import('./pcjj/PcjjPage.vue'),
    props: { isCopy: true },
    noScroll: true,
  },
  ...sketches,
  { path: 'workshop/keyboards', view: () => import('./keys/KeyboardSheet.vue') },
];
