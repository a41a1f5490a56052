/*
 * Runs the lobby of a stage, for regular matches and revivals. `useMatch` supplies the record and
 * its status, and the list of games and the current game are computed from that record. A tap
 * renews the match, and `enter` then shows a message, opens the results or calls `join`, which
 * needs the server's consent before the game opens. Refusals end up in `busy` or `alert`, which
 * the page clears through `answerBusy` and `closeAlert`.
 */
import { computed, reactive, toRef } from 'vue';
import { busyCode, refusedCode } from '@contract/index.ts';
import type { MatchStage } from '@contract/records/event.ts';
import { oneAtATime } from '@/core/alone.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { readJson, usePage } from '@/platform/pages/index.ts';
import { unfinished, useGamePages } from '../timed/useNextGame.ts';
import { useMatch } from './useMatch.ts';

/** Waits for the start of a stage, and opens the player's games. */
export function useStageLobby({ isRevival }: { isRevival: boolean }) {
  const { query, redirect, back } = usePage();
  const match_id = query.match_id ?? '';
  const openGame = useGamePages();
  const alone = oneAtATime();

  const match = useMatch({
    ask: () => $http.ajax_match_info({ match_id, chouti: 0 }),
    // An empty list has no unfinished game either, so without the check of its length a stage
    // without games would count as done.
    isDone: ({ game_list }) => game_list.length > 0 && !unfinished(game_list),
    onRefusal({ code, msg }) {
      if (code === busyCode) lobby.busy = msg;
      else lobby.alert = { text: msg, leads: isRevival ? undefined : 'back' };
    },
    channel: isRevival ? undefined : {},
  });
  const games = computed(() => match.info?.game_list ?? []);
  /** The player's current game, or the last one if all are finished. */
  const current = computed(() => unfinished(games.value) ?? games.value.at(-1));

  const lobby = reactive({
    stage: readJson<Partial<MatchStage>>(query.gameInfo) ?? {},
    raceNo: computed(() => match.info?.race_no),
    status: toRef(match, 'status'),
    allGames: computed(() => match.info?.all_game_list ?? []),
    games,
    game: current,
    /** The server's message when it is overloaded. */
    busy: '',
    /** A message for the player. With `leads: 'back'` the page closes after it. */
    alert: undefined as { text: string; leads?: 'back' } | undefined,

    /** The one button of a lobby. */
    enter: () => alone(enter),
    closeAlert() {
      // Read before the alert is cleared, because `leads` disappears with it.
      const isOver = lobby.alert?.leads === 'back';
      lobby.alert = undefined;
      if (isOver) void back();
    },
    answerBusy(again: boolean) {
      // Cleared before the new request, whose refusal may fill it again.
      lobby.busy = '';
      if (again) void match.load();
    },
  });

  // An undefined status matches no branch, so a failed renewal does nothing more here.
  async function enter() {
    const status = await match.renew();
    if (status === 'waiting') toast('该轮比赛未开始');
    else if (status === 'missed') lobby.alert = { text: '比赛已结束，您没有参加这场比赛' };
    else if (status === 'done') await redirect('/pages/esports/integrala_game_result', { match_id });
    else if (status === 'open') await join();
  }

  async function join() {
    const game = current.value;
    // Also stops when there is no record, so `match.info` is certain to exist below.
    if (match.info?.promotion_status !== 1)
      return void (lobby.alert = { text: '很遗憾，您未能晋级该轮比赛。' });
    if (!game) return toast('暂无试题信息！');
    const reply = await $http.ajax_join_room({ group_id: game.group_id ?? '' }).catch(() => undefined);
    // This alert has no `leads`, so the lobby stays open after it. The next line ends the attempt
    // for this and every other failure.
    if (reply?.code === refusedCode) lobby.alert = { text: reply.msg };
    if (reply?.code !== 200) return;
    const { is_resurrection_event } = match.info.event_info;
    await openGame(game, { match_id, ...(isRevival && { is_resurrection_event }) });
  }

  return lobby;
}
