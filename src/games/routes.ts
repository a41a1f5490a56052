import type { Route } from '@/platform/pages/index.ts';
import { roomGames } from './catalog.ts';

/**
 * What every game has besides its own page, by the ending of the path: `pages/games/pcjj/game_pcjj_find_room`.
 * One component serves all games; it is given the game's `alias`.
 */
const commonPages: Record<string, Omit<Route, 'path'>> = {};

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

export const gameRoutes: Route[] = roomGames.flatMap(pagesOf);
