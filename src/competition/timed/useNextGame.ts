import { reactive } from 'vue';
import { busyCode } from '@contract/index.ts';
import type { MatchGame } from '@contract/records/stage.ts';
import type { Flag } from '@contract/records/user.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import { keepGame } from './keptGame.ts';
import { kinds } from './kinds.ts';

/** The first game of a stage that the player has not finished. */
export const unfinished = (games: MatchGame[]) => games.find(({ status }) => status === 0 || status === 1);

/** Replaces this page by the page of a game. */
export function useGamePages() {
  const page = usePage();
  return (game: MatchGame, query: { match_id: string; is_resurrection_event?: Flag }) => {
    keepGame({ ...game, match_id: query.match_id });
    if (!(game.game_alias in kinds)) return Promise.resolve(false);
    return page.redirect(`/pages/esports/integrala_games/integrala_${game.game_alias}`, query);
  };
}

/** Opens the next game of the stage. If the server is overloaded, the player waits before the next attempt. */
export function useNextGame(match_id: string) {
  const openGame = useGamePages();
  let answer: ((again: boolean) => void) | undefined;

  const busy = reactive({
    /** The server's message when it is overloaded. */
    message: '',
    answer(again: boolean) {
      busy.message = '';
      answer?.(again);
    },
  });

  async function open(): Promise<'opened' | 'none' | 'failed'> {
    const reply = await $http.ajax_match_info({ match_id }).catch(() => undefined);
    if (reply?.code === busyCode) {
      busy.message = reply.msg;
      const again = await new Promise<boolean>((resolve) => (answer = resolve));
      return again ? open() : 'failed';
    }
    const games = reply?.code === 200 ? reply.data.game_list : undefined;
    if (!games?.length) {
      if (reply?.code === 200) toast('试题获取失败！');
      return 'failed';
    }
    const next = unfinished(games);
    return !next ? 'none' : (await openGame(next, { match_id })) ? 'opened' : 'failed';
  }

  return { busy, open };
}
export type NextGame = ReturnType<typeof useNextGame>;
