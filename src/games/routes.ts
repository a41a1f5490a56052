import type { Route } from '@/platform/pages/index.ts';
import { roomGames } from './catalog.ts';

/**
 * What every game has besides its own page, by the ending of the path: `pages/games/pcjj/game_pcjj_find_room`.
 * One component serves all games; it is given the game's `alias`.
 */
const commonPages: Record<string, Omit<Route, 'path'>> = {
  _find_room: { view: () => import('./lobby/RoomLobby.vue'), noScroll: true },
  _create_room: {
    view: () => import('./create/RoomCreator.vue'),
    props: { kind: 'online' },
    noScroll: true,
  },
  _exercise_room: { view: () => import('./lobby/PracticeLobby.vue'), noScroll: true },
  _exercise_create_room: {
    view: () => import('./create/RoomCreator.vue'),
    props: { kind: 'practice' },
    noScroll: true,
  },
  _rank: { view: () => import('./results/ResultsPage.vue') },
  _rank_detail: { view: () => import('./results/ResultsPage.vue') },
};

const pagesOf = ({ alias, view }: (typeof roomGames)[number]): Route[] => {
  if (!view) return [];
  const path = `pages/games/${alias}/game_${alias}`;
  const common = Object.entries(commonPages).map(([ending, route]) => ({
    ...route,
    path: path + ending,
    props: { ...route.props, alias },
  }));
  return [{ path, view, noScroll: true, noSwipeBack: true }, ...common];
};

export const gameRoutes: Route[] = [
  { path: 'pages/games/index', view: () => import('./hub/GamesHub.vue'), noScroll: true, noSwipeBack: true },
  { path: 'pages/games/game_rules', view: () => import('./hub/GameRules.vue'), noScroll: true },
  ...roomGames.flatMap(pagesOf),
  { path: 'workshop/keyboards', view: () => import('./keys/KeyboardSheet.vue') },
];
