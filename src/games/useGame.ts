import type { GameAlias } from '@contract/games.ts';
import type { GameInfo } from '@contract/records/game.ts';
import type { PlayMode } from '@contract/rooms.ts';
import { readJson, usePage } from '@/platform/pages/index.ts';
import { gameByAlias } from './catalog.ts';

/** The fields of a game's record that its pages read. */
type GameRecord = Pick<GameInfo, 'id' | 'name' | 'alias' | 'max_people_num'>;

/**
 * The pages of a game pass the mode text and the game's record on to one another, in `handOn`. `play` is for pages that
 * can be opened without them and have only one mode.
 */
export function useGame(alias: GameAlias, play?: PlayMode) {
  const { query } = usePage();
  const game = gameByAlias(alias);
  const { id, name, people: max_people_num } = game;
  const game_mode = query.game_mode ?? (play ? `${name}|${play}` : '');
  const game_info: GameRecord = readJson<GameInfo>(query.game_info) ?? { id, name, alias, max_people_num };
  return { game, game_mode, game_info, handOn: { game_mode, game_info } };
}
export type OpenedGame = ReturnType<typeof useGame>;
