import type { GameAlias, GameInfo } from '@contract/records/game.ts';
import type { PlayMode } from '@contract/rooms.ts';
import { stored } from '@/core/stored.ts';
import { readJson, usePage } from '@/platform/pages/index.ts';
import { gameByAlias } from './catalog.ts';

/**
 * A game's pages hand the mode text and the game's record on to one another, in `handOn`. `play` is for pages that
 * are opened without any, and have only one mode.
 */
export function useGame(alias: GameAlias, play?: PlayMode) {
  const { query } = usePage();
  const game = gameByAlias(alias);
  const game_mode = query.game_mode ?? (play ? `${game.name}|${play}` : '');
  const game_info =
    readJson<GameInfo>(query.game_info) ??
    stored.get('game_object')?.[game.name] ??
    ({ id: 0, name: game.name, alias } as GameInfo);
  return { game, game_mode, game_info, handOn: { game_mode, game_info } };
}
export type OpenedGame = ReturnType<typeof useGame>;
