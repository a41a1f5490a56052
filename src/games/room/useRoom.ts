import { reactive, ref, watch } from 'vue';
import type { GameAlias } from '@contract/records/game.ts';
import type { UserInfo } from '@contract/records/user.ts';
import type { GameMode, GroupInfo } from '@contract/rooms.ts';
import { $eventBus } from '@/core/events.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { useHardwareKeys } from '@/platform/keys.ts';
import { isOnline } from '@/platform/network.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onBackPress, onShow, readJson, usePage } from '@/platform/pages/index.ts';
import { gameAddress } from '../catalog.ts';
import { useGame } from '../useGame.ts';
import { usePageVoice } from '../voice/usePageVoice.ts';
import { follow } from './frames.ts';
import type { Play, Room } from './room.ts';
import { newRoomState, tips } from './state.ts';
import { useDeveloper } from './useDeveloper.ts';
import { useLeaving } from './useLeaving.ts';
import { useLobby } from './useLobby.ts';
import { useRoomLink } from './useRoomLink.ts';

/** The player has been told. */
const unreachable = () => undefined;

/**
 * The page of a room game: it joins the room that it was opened with, shows what the room server pushes and sends
 * what the player does. `bring` adds the game itself.
 */
export function useRoom<Game extends Play>(alias: GameAlias, bring: (room: Room) => Game) {
  const page = usePage();
  const { query } = page;
  const { game, game_mode, game_info } = useGame(alias);
  const mode = game_mode as GameMode;
  const group = reactive(readJson<GroupInfo>(query.group_info) ?? ({} as GroupInfo));
  const user = stored.get('USER_INFO') ?? ({} as UserInfo);
  const state = newRoomState(game.clock);
  const developer = useDeveloper();
  const isNetworkLost = ref(false);

  const link = useRoomLink({
    alias,
    mode,
    user,
    group,
    log: developer.log,
    onFrame: (frame) => follow(play.rules, frame),
    onLost(isOut) {
      developer.notify('WebSocket连接打开失败，请检查！');
      if (isOut) roomIsGone();
      else if (isOnline()) void checkRoom();
    },
  });

  const room: Room = {
    game,
    mode,
    isPractice: mode.endsWith('训练模式'),
    user,
    group,
    state,
    voice: usePageVoice(() => (state.isWaiting = false)),
    send(verb, ...fields) {
      developer.notify(`#${verb}#`);
      link.send(verb, ...fields);
    },
    isReachable() {
      if (!link.isOpen.value) toast('socket未准备好', { icon: 'error' });
      return link.isOpen.value;
    },
    notify: developer.notify,
    stopListening: () => undefined,
    back: () => void page.back(),
  };
  const play = bring(room);
  const lobby = useLobby(room);
  const leaving = useLeaving(room, {
    isHost: () => lobby.isHost.value,
    words: play.words,
    close: link.close,
  });

  function roomIsGone() {
    state.alert ||= '服务器断开，请稍后重试';
    link.close();
  }

  async function checkRoom() {
    const reply = await $http.getGroupValidStatus({ group_id: group.id }).catch(unreachable);
    if (reply?.code === 200 && reply.data === 1) roomIsGone();
  }

  /** Joins the room, or finds that its match is over. */
  async function refresh() {
    const reply = await $http.getGroupInfo({ group_id: group.id, game_mode }).catch(unreachable);
    if (reply?.code !== 200) return;
    Object.assign(group, reply.data);
    if (!group.is_finished) link.connect();
    else if (!state.hasEnded) state.finish(tips.done);
  }

  async function readConfig() {
    const reply = await $http.getGameConfigInfo({ game_id: game_info.id, game_mode }).catch(unreachable);
    if (reply?.code === 200) developer.isOn.value = Boolean(reply.data.dev_btn_show);
  }

  if (!mode) toast('游戏模式异常');
  else {
    onShow(() => {
      void refresh();
      void readConfig();
    });
    $eventBus.use('network_event', () => {
      isNetworkLost.value = !stored.get('networkStatus');
      if (!isNetworkLost.value) void refresh();
    });
    watch(isNetworkLost, (isLost) => !isLost && void checkRoom());
  }

  onBackPress(() => {
    if (state.alert) leaving.closeAlert();
    else leaving.ask();
    return true;
  });

  /** Leads on from the last box of a match. */
  function finish() {
    if (!state.hasEnded) return undefined;
    if (state.tip === tips.fewWords) return page.back();
    link.close();
    const results = game.results[room.isPractice ? '训练模式' : '联机模式'];
    return page.redirect(gameAddress(alias, results), { group_id: group.id, game_mode });
  }

  useHardwareKeys(({ key, code }) => {
    const action = state.isPlaying
      ? key === 'Enter' && state.allFinished
        ? finish
        : (play.keys[key] ?? play.keys[code])
      : { Enter: lobby.start, '?': lobby.toggleReady, ShiftRight: lobby.toggleReady }[
          key === 'Shift' ? code : key
        ];
    void action?.();
    return action !== undefined;
  });

  return {
    room,
    play,
    lobby,
    leaving,
    developer,
    isNetworkLost,
    /** The buttons of the box that a lost network brings up. */
    leaveOffline() {
      isNetworkLost.value = false;
      leaving.ask();
    },
    tryAgain: () => void (isNetworkLost.value = !isOnline()),
    enterAgain: link.enter,
    finish,
  };
}

export type RoomPage = Omit<ReturnType<typeof useRoom>, 'play'>;
