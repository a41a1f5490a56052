import { reactive } from 'vue';
import type { EventDetails, MatchStage } from '@contract/records/event.ts';
import type { MatchGame, StageInfo } from '@contract/records/stage.ts';
import { oneAtATime } from '@/core/alone.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onShow, readJson, usePage } from '@/platform/pages/index.ts';
import { useMatchLink } from '../match/useMatchLink.ts';
import { askForStart } from './askForStart.ts';
import { unfinished, useGamePages } from '../timed/useNextGame.ts';

const busy = 429;
const refused = 402;

/** The game that the player is at, and whether he can play it (1), has to wait (0) or has finished all (2). */
export function placeIn(games: MatchGame[], status: MatchStage['status']) {
  const open = status === 1 ? unfinished(games) : undefined;
  if (open) return { game: open, status };
  return games.every((game) => game.status === 2)
    ? { game: games.at(-1), status: 2 as const }
    : { game: games[0], status };
}

/** Waits for a stage to begin, and leads into the player's games. In a revival he asks himself whether it has. */
export function useStageLobby({ isRevival }: { isRevival: boolean }) {
  const { query, redirect, back } = usePage();
  const match_id = query.match_id ?? '';
  const openGame = useGamePages();
  const alone = oneAtATime();

  const lobby = reactive({
    stage: readJson<Partial<MatchStage>>(query.gameInfo) ?? {},
    raceNo: '',
    status: 0 as MatchStage['status'],
    isPromoted: false,
    allGames: [] as StageInfo['all_game_list'],
    games: [] as MatchGame[],
    game: undefined as MatchGame | undefined,
    /** The words of a server that has too much to do. */
    busy: '',
    /** What the player has to be told; `leads` back when there is nothing to wait for here. */
    alert: undefined as { text: string; leads?: 'back' } | undefined,

    /** The one button of a lobby. */
    enter: () => alone(enter),
    closeAlert() {
      const isOver = lobby.alert?.leads === 'back';
      lobby.alert = undefined;
      if (isOver) void back();
    },
    answerBusy(again: boolean) {
      lobby.busy = '';
      if (again) void load();
    },
  });

  /** What a game of a revival is told beside its match. */
  let revival: Partial<Pick<EventDetails, 'is_resurrection_event'>> = {};

  async function load() {
    const reply = await $http.ajax_match_info({ match_id, chouti: 0 }).catch(() => undefined); // the user has been told
    if (!reply) return;
    if (reply.code === busy) lobby.busy = reply.msg;
    else if (reply.code !== 200) lobby.alert = { text: reply.msg, leads: isRevival ? undefined : 'back' };
    else take(reply.data);
  }

  function take({ promotion_status, match_info, all_game_list, game_list, race_no, event_info }: StageInfo) {
    lobby.raceNo = race_no;
    if (isRevival) revival = { is_resurrection_event: event_info.is_resurrection_event };
    lobby.isPromoted = promotion_status === 1;
    lobby.status = match_info.status;
    lobby.allGames = all_game_list ?? [];
    if (!game_list?.length) return toast('暂无试题信息！');
    lobby.games = game_list;
    Object.assign(lobby, placeIn(game_list, match_info.status));
    if (lobby.status === 0 && !isRevival) link.connect();
  }

  async function enter() {
    if (isRevival && lobby.status === 0) {
      const status = await askForStart(match_id);
      if (status === undefined) return;
      lobby.status = status;
    }
    if (lobby.status === 0) toast('该轮比赛未开始');
    else if (lobby.status === 2) await redirect('/pages/esports/integrala_game_result', { match_id });
    else if (!lobby.isPromoted) lobby.alert = { text: '很遗憾，您未能晋级该轮比赛。' };
    else await join();
  }

  async function join() {
    const { game } = lobby;
    if (!game) return;
    const reply = await $http.ajax_join_room({ group_id: game.group_id ?? '' }).catch(() => undefined);
    if (reply?.code === 200) await openGame(game, { match_id, ...revival });
    if (reply?.code !== refused) return;
    await load();
    // A match that has begun afresh meanwhile has other rooms.
    const hasMoved = lobby.status === 1 && lobby.game?.group_id !== game.group_id;
    if (hasMoved) await join();
    else lobby.alert ??= { text: reply.msg };
  }

  const link = useMatchLink({
    query: () => ({ match_id, from: 'app' }),
    heart: { game: 'ai电竞', every: 30_000 },
    onPush(push) {
      if (String(push.match_id) !== match_id || push.content !== '开始比赛') return;
      if (lobby.games[0]) lobby.games[0].status = 1;
      lobby.status = 1;
    },
    onReturn: () => void load(),
  });
  onShow(() => void load());

  return lobby;
}
