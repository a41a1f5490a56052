import { onScopeDispose, reactive } from 'vue';
import type { GameTopicData, PointsInfo } from '@contract/records/points.ts';
import { oneAtATime } from '@/core/alone.ts';
import { platform } from '@/platform/device.ts';
import { loadingWhile } from '@/platform/overlays/loading.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onShow, usePage } from '@/platform/pages/index.ts';
import { askForStart } from '../lobby/askForStart.ts';
import { useMatchLink } from '../match/useMatchLink.ts';
import { lobbyOf, type LobbyName } from './lobbies.ts';
import { fetchFiles, pause } from './prepare.ts';
import { groupsOf, keptSet, questionsOf } from './questionSet.ts';
import { venueOf } from './venues.ts';

/** 0: it has not begun; 1: the player can play; 2: he has played. */
function statusOf({ match_info, round_list }: PointsInfo) {
  const isDone = round_list.every(({ status }) => status === 2);
  return isDone ? 2 : match_info.status;
}

/** A match that has begun afresh has other questions: what was kept of the last one is worth nothing. */
const belongsTo = ({ game_list }: PointsInfo, { matchInfo, questionList }: GameTopicData) =>
  matchInfo !== undefined && game_list.some(({ id }) => questionList.some(({ group_id }) => group_id === id));

/** Waits for a round to begin, brings its questions to the device, and leads to the answer sheet. */
export function usePointsLobby(name: LobbyName) {
  const { query, redirect } = usePage();
  const place = lobbyOf(name);
  const venue = venueOf(place.venue);
  const kept = keptSet(venue.key(query));
  const alone = oneAtATime();
  let isLoading = false;
  let preparation: AbortController | undefined;

  const lobby = reactive({
    info: undefined as PointsInfo | undefined,
    status: 0,
    /** How far the preparation has come. */
    progress: '',
    /** What the player has to be told. */
    message: '',
    /** There is a set that he has not finished: does he go on with it? */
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
      if (!(await handIn())) return;
      lobby.message = '提交成功';
      await load();
    },
  });
  onScopeDispose(lobby.callOff);

  async function load() {
    isLoading = true;
    const reply = await place.load(query).catch(() => undefined); // the user has been told
    isLoading = false;
    if (reply?.code === 200) {
      lobby.info = reply.data;
      lobby.status = statusOf(reply.data);
      if (reply.data.match_info.status === 0 && !place.asksForStart) link.connect();
    } else if (reply) lobby.message = reply.msg;
    else if (place.isTalkative) toast('网络错误');
  }

  async function enter() {
    if (place.isTalkative && isLoading) return void toast('比赛信息加载中...');
    if (!lobby.info) await load(); // it has failed before
    if (place.isTalkative && !lobby.info?.game_list.length) return void toast('题目数据未就绪，请重试');
    if (!lobby.info) return;
    const asks = place.asksForStart && lobby.status === 0;
    const status = asks ? await askForStart(query.match_id ?? '') : lobby.status;
    if (asks && status === 1) await load();
    if (status === 0) toast('该轮比赛未开始');
    else if (status === 2) await leaveForResults(lobby.info);
    else if (status !== undefined) await prepare(lobby.info);
  }

  const keptOf = (info: PointsInfo) => {
    const set = kept.read();
    return set && belongsTo(info, set) ? set : undefined;
  };

  /** Whoever was away when the match ended still hands in what he had. */
  async function leaveForResults(info: PointsInfo) {
    if (!keptOf(info) || (await handIn())) await redirect(...venue.results(query));
  }

  async function handIn() {
    const questions = kept.read()?.questionList ?? [];
    const judged = questions.map(
      (question) => ({ ...question, ok_status: question.ok_status ? 1 : 0 }) as const,
    );
    const answers = JSON.stringify(groupsOf(judged));
    const reply = await loadingWhile(venue.submit(query, answers)).catch(() => undefined);
    if (reply && reply.code !== 200) lobby.message = reply.msg;
    if (reply?.code !== 200) return false;
    await kept.forget();
    return true;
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
    await (outcome ? openSheet(outcome) : kept.forget()); // it was called off
  }

  /** Without some of its files a set can be played as well, as long as there is a network. */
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
    else if (lobby.info) await redirect(...place.sheet(query, downLoad, lobby.info));
  };

  const { match_id } = query;
  const link = useMatchLink({
    query: () => ({ match_id: match_id ?? '', from: 'app', ...venue.channel }),
    heart: { game: 'ai电竞', every: 30_000 },
    onPush(push) {
      if (String(push.match_id) !== match_id || push.content !== '开始比赛') return;
      lobby.status = 1;
      void load(); // it may have begun afresh meanwhile, with other questions
    },
    onReturn: () => void load(),
  });
  onShow(() => void load());

  return lobby;
}
