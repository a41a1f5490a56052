/*
 * Turns the server's reply to a new game into a stored game and a change of page. The alias of the
 * first game decides between a timed game and a set of questions. Either is stored before
 * `redirect`, because the address carries only `user_game_id`.
 */
import type { HubGame } from '@contract/records/event.ts';
import type { AiPointsGame } from '@contract/records/points.ts';
import type { AiGameReply, MatchGame } from '@contract/records/stage.ts';
import { usePage, type Address } from '@/platform/pages/index.ts';
import { pointsKinds } from '../points/kinds.ts';
import { keepAiSet } from '../points/questionSet.ts';
import { keepGame } from '../timed/keptGame.ts';
import { kinds } from '../timed/kinds.ts';

type Game = AiGameReply['game_list'][number];
const isTimed = (game: Game): game is MatchGame => game.game_alias in kinds;
const isPoints = (game: Game): game is AiPointsGame => game.game_alias in pointsKinds;

/** Replaces this page by the page of a new game. */
export function useAiGames(gameInfo: HubGame | undefined) {
  const { redirect } = usePage();
  return async ({ game_list, test_time_length2 }: AiGameReply) => {
    const [game] = game_list;
    if (!game) return;
    const own = { user_game_id: game.id };
    if (isTimed(game)) {
      keepGame(game);
      const address: Address = `/pages/esports/ai_games/ai_game_${game.game_alias}_detail`;
      await redirect(address, own);
    } else if (isPoints(game)) {
      // The set takes in the points games of the whole reply, not just the first, whose id goes
      // into the address.
      keepAiSet(game_list.filter(isPoints), test_time_length2, gameInfo);
      await redirect('/pages/esports/ai_games/ai_game_detail_1', own);
    }
  };
}
