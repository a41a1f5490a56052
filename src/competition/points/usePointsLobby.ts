import { onScopeDispose, reactive, toRef } from 'vue';
import type { GameTopicData, PointsInfo } from '@contract/records/points.ts';
import { oneAtATime } from '@/core/alone.ts';
import { platform } from '@/platform/device.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useMatch } from '../lobby/useMatch.ts';
import { handIn } from './handIn.ts';
import { lobbyOf, type LobbyName } from './lobbies.ts';
import { fetchFiles, pause } from './prepare.ts';
import { keptSet, questionsOf } from './questionSet.ts';
import { venueOf } from './venues.ts';

/** Whether a stored set belongs to the current match. A match that has begun again has new questions. */
const belongsTo = ({ game_list }: PointsInfo, { matchInfo, questionList }: GameTopicData) =>
  matchInfo !== undefined && game_list.some(({ id }) => questionList.some(({ group_id }) => group_id === id));

/** Waits for the start of a round, downloads its questions and opens the answer sheet. */
export function usePointsLobby(name: LobbyName) {
  const { query, redirect } = usePage();
  const place = lobbyOf(name);
  const venue = venueOf(place.venue);
  const kept = keptSet(venue.key(query));
  const alone = oneAtATime();
  let preparation: AbortController | undefined;

  const keptOf = (info: PointsInfo) => {
    const set = kept.read();
    return set && belongsTo(info, set) ? set : undefined;
  };

  const match = useMatch({
    ask: () =>
      place.load(query).catch((problem: unknown) => {
        if (place.isTalkative) toast('网络错误');
        throw problem;
      }),
    /** A player who was away at the end of the match still has to submit the stored answers. */
    isDone: (info) =>
      info.round_list.every(({ status }) => status === 2) ||
      (info.match_info.status === 2 && keptOf(info) !== undefined),
    onRefusal: ({ msg }) => void (lobby.message = msg),
    channel: place.asksForStart ? undefined : venue.channel,
  });

  const lobby = reactive({
    info: toRef(match, 'info'),
    status: toRef(match, 'status'),
    isCutOff: toRef(match, 'isCutOff'),
    /** The progress of the download. */
    progress: '',
    /** A message for the player. */
    message: '',
    /** The player has an unfinished set, and the page asks whether to continue it. */
    isAsking: false,

    enter: () => alone(enter),
    callOff() {
      preparation?.abort();
      lobby.progress = '';
    },
    goOn() {
      lobby.isAsking = false;
      void openSheet('fail');
    },
    async handInKept() {
      lobby.isAsking = false;
      if (!(await handInOld())) return;
      lobby.message = '提交成功';
      await match.load();
    },
  });
  onScopeDispose(lobby.callOff);

  async function enter() {
    if (place.isTalkative && match.status === 'loading') return void toast('比赛信息加载中...');
    const status = await match.renew();
    const { info } = match;
    if (!status || !info) return;
    if (status === 'waiting') toast('该轮比赛未开始');
    else if (status === 'missed') lobby.message = '比赛已结束，您没有参加这场比赛';
    else if (status === 'done') await leaveForResults(info);
    else if (place.isTalkative && !info.game_list.length) toast('题目数据未就绪，请重试');
    else await prepare(info);
  }

  async function leaveForResults(info: PointsInfo) {
    if (!keptOf(info) || (await handInOld())) await redirect(...venue.results(query));
  }

  /** Submits the stored set. If the server refuses it, it is deleted, because the server will never accept it. */
  async function handInOld() {
    const trouble = await handIn(venue, query, kept.read()?.questionList ?? []);
    if (trouble) lobby.message = trouble.message;
    if (trouble?.isRefusal) await kept.forget();
    return !trouble;
  }

  async function prepare(info: PointsInfo) {
    if (keptOf(info)) return void (lobby.isAsking = true);
    await kept.forget();
    const questionList = questionsOf(info.game_list);
    const set: GameTopicData = { matchInfo: info.match_info, questionList, topicIndex: 0 };
    if (platform.current === 'web' && !place.alwaysDownloads) {
      kept.write(set);
      return openSheet('fail');
    }
    preparation = new AbortController();
    const outcome = await download(set, preparation.signal).catch(() => undefined);
    await (outcome ? openSheet(outcome) : kept.forget()); // aborted
  }

  /** Downloads the files. If some are missing, the player can still start, because they are loaded from the network. */
  async function download(set: GameTopicData, signal: AbortSignal) {
    lobby.progress = '出题中...';
    await pause(1000, signal);
    const tell = (progress: string) => void (lobby.progress = progress);
    const files = fetchFiles(set.questionList, { folder: kept.folder, signal, tell });
    const outcome = await files.then(
      () => 'finish' as const,
      () => 'fail' as const,
    );
    signal.throwIfAborted();
    kept.write(set);
    lobby.progress = outcome === 'finish' ? '下载成功，准备答题。' : '';
    await pause(outcome === 'finish' ? 2000 : 500, signal);
    lobby.progress = '';
    return outcome;
  }

  const openSheet = async (downLoad: 'finish' | 'fail') => {
    if (place.isTalkative && !query.session_token) toast('关键参数缺失');
    else if (match.info) await redirect(...place.sheet(query, downLoad, match.info));
  };

  return lobby;
}
