/*
 * Builds the route table of the games from shared page definitions and a list of single pages. The
 * shared definitions have no path: for each game in the catalogue they are copied, given a path
 * and the game's `alias`, and joined to the game's own page. Each view is a function around a
 * dynamic import, so building the table loads no page.
 */
import type { Route } from '@/platform/pages/index.ts';
import { gamePath, pagesOf, type GamePage } from '@contract/games.ts';
import { roomGames, type RoomGame } from './catalog.ts';

type Page = Omit<Route, 'path'>;

/**
 * One object serves as `exercise_create_room` and, for games with `needsOthers`, as
 * `exercise_room` too. `create_room` spreads it and replaces `props` as a whole, so it keeps
 * `noScroll` but has the kind 'online'.
 */
const practiceCreator: Page = {
  view: () => import('./create/RoomCreator.vue'),
  props: { kind: 'practice' },
  noScroll: true,
};

/**
 * A caller that spreads the result and sets `props` again must repeat `page`, because a spread
 * does not merge nested objects.
 */
const resultsPage = (page: string): Page => ({
  view: () => import('./results/ResultsPage.vue'),
  props: { page },
});

/**
 * The pages that every game has besides its own. One component serves all games, and gets the game's `alias` as a prop.
 */
const commonPages: Record<GamePage, Page> = {
  find_room: { view: () => import('./lobby/RoomLobby.vue'), noScroll: true },
  pipei_room: { view: () => import('./hall/MatchingHall.vue'), noScroll: true },
  create_room: { ...practiceCreator, props: { kind: 'online' } },
  exercise_room: { view: () => import('./lobby/PracticeLobby.vue'), noScroll: true },
  exercise_create_room: practiceCreator,
  rank: resultsPage('rank'),
  rank_detail: resultsPage('rank_detail'),
};

const routesOf = ({ alias, view, sharesView, needsOthers }: RoomGame): Route[] => {
  // A game that cannot be practised alone leads directly to the practice room of another game.
  const pages = needsOthers ? { ...commonPages, exercise_room: practiceCreator } : commonPages;
  // `alias` goes into a copy of the props, so `kind` or `page` stays and the objects shared
  // between games do not change. For example, `rank` gets `{ page: 'rank', alias }`.
  const common = pagesOf(alias).map((page) => ({
    ...pages[page],
    path: gamePath(alias, page),
    props: { ...pages[page].props, alias },
  }));
  // Without `sharesView` this is falsy, and the view gets no `alias`.
  const props = sharesView && { alias };
  return [{ path: gamePath(alias), view, props, noScroll: true, noSwipeBack: true }, ...common];
};

/** No page links to the first two. */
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
  ...roomGames.flatMap(routesOf),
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
  {
    path: 'pages/esports/integrala_games/final/finalGame',
    view: () => import('./pcjj/ChampionshipPage.vue'),
    noScroll: true,
    noSwipeBack: true,
  },
  ...sketches,
  { path: 'workshop/keyboards', view: () => import('./keys/KeyboardSheet.vue') },
];
