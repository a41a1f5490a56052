import type { MatchGame } from '@contract/records/stage.ts';
import { stored } from '@/core/stored.ts';

/** How far a player has come in a game. */
export type Progress = Partial<Pick<MatchGame, 'status' | 'current_index' | 'current_time' | 'found'>>;

const isSame = (one: MatchGame, other?: MatchGame) => String(one.id) === String(other?.id);

/**
 * A game that was left goes on behind the words that were passed, which only the device knows of. What time is left
 * of it, only the server knows.
 */
export const resumed = (game: MatchGame, left?: MatchGame): MatchGame =>
  left && isSame(game, left)
    ? { ...game, current_index: Math.max(left.current_index, game.current_index), found: left.found }
    : game;

/** Puts a game where its page finds it, also after a reload. */
export const keepGame = (game: MatchGame) =>
  stored.set('ai_gameObject', resumed(game, stored.get('ai_gameObject')));

/** Does nothing when another window of the browser has begun another game since. */
export function keepProgress(game: MatchGame, progress: Progress) {
  const kept = stored.get('ai_gameObject');
  if (kept && isSame(game, kept)) stored.set('ai_gameObject', { ...kept, ...progress });
}
