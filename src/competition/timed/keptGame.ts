import type { MatchGame } from '@contract/records/stage.ts';
import { stored } from '@/core/stored.ts';

/** The progress of a player in a game. */
export type Progress = Partial<Pick<MatchGame, 'status' | 'current_index' | 'current_time' | 'found'>>;

const isSame = (one: MatchGame, other?: MatchGame) => String(one.id) === String(other?.id);

/**
 * Continues a stored game after the words that the player has passed, which only the device knows. The remaining time
 * comes from the server.
 */
export const resumed = (game: MatchGame, left?: MatchGame): MatchGame =>
  left && isSame(game, left)
    ? { ...game, current_index: Math.max(left.current_index, game.current_index), found: left.found }
    : game;

/** Stores a game for its page, also for a reload. */
export const keepGame = (game: MatchGame) =>
  stored.set('ai_gameObject', resumed(game, stored.get('ai_gameObject')));

/** Does nothing if another window of the browser has stored another game. */
export function keepProgress(game: MatchGame, progress: Progress) {
  const kept = stored.get('ai_gameObject');
  if (kept && isSame(game, kept)) stored.set('ai_gameObject', { ...kept, ...progress });
}
