import type { AiGameReply, MatchGame } from '@contract/records/stage.ts';
import { stored } from '@/core/stored.ts';
import { usePage, type Address } from '@/platform/pages/index.ts';
import { kinds } from '../timed/kinds.ts';

const isTimed = (game: AiGameReply['game_list'][number]): game is MatchGame => game.game_alias in kinds;

/** Opens a game that was just made in place of this page, on the page of its kind. */
export function useAiGames() {
  const { redirect } = usePage();
  return async ({ game_list: [game] }: AiGameReply) => {
    if (!game || !isTimed(game)) return;
    stored.set('ai_gameObject', game);
    const address: Address = `/pages/esports/ai_games/ai_game_${game.game_alias}_detail`;
    await redirect(address, { user_game_id: game.id });
  };
}
