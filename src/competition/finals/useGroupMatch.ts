import { watch } from 'vue';
import type { RefereeAppMessage, RefereeStatusMessage } from '@contract/finals.ts';
import type { FinalGroup, GroupMatchRecord } from '@contract/records/final.ts';
import { noSeatCode } from '@contract/rooms.ts';
import { $http, quietly } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { typeKey, useKeyboardState, usePageVoice, type ClipKind } from '@/games/index.ts';
import { useHardwareKeys } from '@/platform/keys.ts';
import { isOnline } from '@/platform/network.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onBackPress, readJson, usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';
import { useMusic } from '@/widgets/sound/music.ts';
import { useMatchLink } from '../match/useMatchLink.ts';
import { layTile, textOf } from '../tiles.ts';
import { clipCodes, groupKinds, type GroupKind, type GroupKindName } from './groupKinds.ts';
import { followFrame, type GroupPorts } from './groupRules.ts';
import { newGroupState } from './groupState.ts';

const backAfterTrouble = 1500;
const closeAfter = 1000;
const backAfter = 500;
/** Milliseconds until a requested clip can be requested again. */
const clipComesWithin = 3000;
/** Milliseconds until a request counts as lost, and from a failed request to the next one. */
const replyComesWithin = 8000;
const askAgainAfter = 1000;

/**
 * The device of one player in a match that a referee leads. The page has no clock and no score of its own: it shows the
 * server's state, sends every letter, and plays clips when the server says so.
 */
export function useGroupMatch(name: GroupKindName) {
  const kind: GroupKind = groupKinds[name];
  const { query, back } = usePage();
  const { after } = useTimers();
  const group = readJson<FinalGroup>(query.group_info);
  const user_id = stored.get('USER_INFO')?.id ?? 0;
  const isOwner = group?.user_id === user_id;
  const state = newGroupState();
  const voice = usePageVoice({ onTrouble: () => (state.isSpeaking = false) });
  useMusic('game');

  /** The number of frames that have changed the phase of the match. */
  let steps = 0;
  /** The last frame of the match, which the server sends with the record. */
  let missed: RefereeStatusMessage | undefined;
  /** A frame has changed the phase since the last record was requested, so the record may be out of date. */
  let isBehind = false;
  const record = useLoad<GroupMatchRecord>(
    async () => {
      const before = steps;
      const request = () => kind.load({ group_id: group!.id, device_no: query.device_no });
      const lost = new Promise<never>((_, reject) => after(replyComesWithin, reject as () => void));
      // Later requests show no loading mask, because it would cover the keys.
      const reply: Awaited<ReturnType<GroupKind['load']>> = await Promise.race([
        record.data ? quietly(request) : request(),
        lost,
      ]);
      missed = reply.ws_info;
      isBehind = steps !== before;
      return reply;
    },
    { when: 'later', use: takeRecord },
  );
  watch(
    () => record.hasFailed,
    (hasFailed) => hasFailed && after(askAgainAfter, () => record.hasFailed && !state.alert && record.load()),
  );

  function takeRecord(data: GroupMatchRecord) {
    const { answer_user_data: player, game_info } = data;
    const word = player?.reset_word ?? player?.word ?? '';
    const isKnown = word !== '' && word === state.word;
    if (!isBehind) state.enter(data.game_status);
    state.total = data.test_time_length;
    state.word = word;
    state.audio = (player?.reset_word ? player.reset_word_audio : player?.word_audio) ?? {};
    state.pieces = game_info.game_alias === 'pcjj3' ? [] : (player?.word_split ?? []);
    // While the player answers, the answer on this page is newer than the one in the record.
    const isNewer = isKnown && !data.is_submit && (isBehind || (state.isAsked && state.isTypedHere));
    if (isNewer) catchUp(data.pcjj_inputting_content);
    else state.takeAnswer(data.pcjj_inputting_content, Boolean(data.is_submit));
    if (!isKnown) {
      state.isSpeaking = false;
      state.resetClock();
    }
    if (missed && !isBehind) followFrame(ports, missed, true);
    // The word was read aloud before the page knew it, so the page plays it now.
    if (!isKnown && state.mayAnswer && voice.clip !== 'word')
      followFrame(ports, { content: `${kind.type}_play_word_click` }, true);
    link.connect();
  }

  const link = useMatchLink<RefereeStatusMessage>({
    query: () => ({
      from: 'app',
      type: 'gameStatus',
      token: stored.get('TOKEN_QM'),
      user_id,
      group_id: group?.id,
      ...(kind.isSeries && { series_ws: 1 }),
    }),
    heart: { game: `${kind.type}_game`, every: 5000, heartbeat: () => 0 },
    onPush(frame) {
      if (frame.game_status) steps++;
      followFrame(ports, frame);
    },
    onLost: (code) => (code === noSeatCode ? groupIsGone() : isOnline() && void checkGroup()),
  });

  function groupIsGone() {
    state.alert ||= '服务器断开，请稍后重试';
    link.close();
  }
  async function checkGroup() {
    const reply = await $http.getGroupValidStatusAI({ group_id: group!.id }).catch(() => undefined); // repeated later
    if (reply?.code === 200 && reply.data === 1) groupIsGone();
  }

  const say = (content: RefereeAppMessage['content'], data?: RefereeAppMessage['data']) =>
    link.send({
      ver: 2,
      ...(kind.isSeries && { series_ws: 1 }),
      type: 'app',
      content,
      group_id: query.group_id ?? '',
      user_id,
      ...(data && { data }),
    } satisfies RefereeAppMessage);

  const device = () => (kind.isTogether && state.pieces.length === 0 ? { device_no: query.device_no } : {});
  function sendAnswer() {
    state.isTypedHere = true;
    say(`${kind.type}_input_content`, { content: state.answer, word: state.word, ...device() });
  }
  function handIn() {
    const data = { input_content: state.answer, word: state.word };
    return say(`${kind.type}_submit_answer`, {
      ...data,
      ...(kind.isTogether && { device_no: query.device_no }),
    });
  }

  /**
   * Sends an answer again that may have been lost with a connection. The server counts one answer to each word, and
   * none after the end of the time.
   */
  function catchUp(heard?: string) {
    if (!state.isAsked || !state.isTypedHere) return;
    if (heard !== state.answer) sendAnswer();
    if (state.isSubmitted) handIn();
  }
  // Also for the first connection: the page has missed all frames from before.
  watch(link.isOpen, (isOpen) => {
    if (!isOpen) return;
    catchUp();
    void record.load();
  });

  /** The match is over. The entry page closes too. */
  const finish = () => void back(2);
  const ports: GroupPorts = {
    kind,
    groupId: Number(query.group_id),
    state,
    voice,
    refresh: () => void record.load(),
    finish,
  };

  const match = {
    kind,
    state,
    voice,
    record,
    finish,

    type(key: string) {
      if (!state.mayAnswer) return;
      state.answer = typeKey(state.answer, key);
      sendAnswer();
    },
    lay(tile: number) {
      if (!state.mayAnswer) return;
      state.tiles = layTile(state.tiles, tile);
      state.answer = textOf(state.tiles, state.pieces);
      sendAnswer();
    },
    submit() {
      if (!state.answer || !state.mayAnswer) return;
      if (!handIn()) return toast('socket未准备好', { icon: 'error' });
      link.probe();
      state.takeAnswer(state.answer, true);
      state.isTypedHere = true;
      voice.judge(state.verdict === 'success');
    },
    /** Requests a clip. The clip plays when the server sends the command back. */
    ask(clip: ClipKind) {
      if (state.phase !== 'ANSWERING' || state.asked === clip || voice.clip === clip) return;
      const [code] = clipCodes[clip];
      if (!say(`${kind.type}_${code}`, { word: state.word })) return;
      state.asked = clip;
      after(clipComesWithin, () => state.asked === clip && (state.asked = undefined));
    },

    leave() {
      state.isLeaving = false;
      voice.stop();
      state.isSpeaking = false;
      if (!isOwner && !say('#取消准备#')) toast('socket未准备好', { icon: 'error' });
      state.alert = '将为您返回游戏大厅';
      after(closeAfter, link.close);
    },
    closeAlert() {
      state.alert = '';
      after(backAfter, () => void back());
    },
  };

  /** Only for groups with an owner, which some servers have. */
  function start() {
    if (!isOnline()) toast('网络异常', { icon: 'error' });
    else if (!say('#游戏开始#')) toast('socket未准备好', { icon: 'error' });
  }
  useHardwareKeys(({ key }) => {
    if (key !== 'Enter' || !isOwner) return false;
    start();
    return true;
  });
  useKeyboardState(() => state.mayAnswer);
  onBackPress(() => {
    if (state.alert) match.closeAlert();
    else state.isLeaving = true;
    return true;
  });

  if (!group) {
    toast('房间信息异常，请重新进入');
    after(backAfterTrouble, () => void back());
  } else if (!query.game_mode) toast('游戏模式异常');
  else void record.load();

  return match;
}
