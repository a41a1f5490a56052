import { refAutoReset } from '@vueuse/core';
import { reactive, watch } from 'vue';
import type { GameAlias } from '@contract/games.ts';
import type { UserInfo } from '@contract/records/user.ts';
import type { GameMode, GroupInfo } from '@contract/rooms.ts';
import { $eventBus } from '@/core/events.ts';
import { stored } from '@/core/stored.ts';
import { fnCheckResultOnlyTips } from '@/core/util/index.ts';
import { isOnline } from '@/platform/network.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onBackPress, onShow, readJson, usePage } from '@/platform/pages/index.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';
import { useMusic } from '@/widgets/sound/music.ts';
import { gameAddress, type RoomGame } from '../catalog.ts';
import { useGame } from '../useGame.ts';
import { useKeyboardState } from '../keys/useKeyboardState.ts';
import { usePageVoice } from '../voice/usePageVoice.ts';
import { usualListening, useVoiceCommands } from '../voice/useVoiceCommands.ts';
import { follow } from './frames.ts';
import { commonReactions } from './reactions.ts';
import type { GamePart, Room } from './room.ts';
import { newRoomState } from './state.ts';
import { useDeveloper } from './useDeveloper.ts';
import { useLeaving } from './useLeaving.ts';
import { useLobby } from './useLobby.ts';
import { useRoomKeys } from './useRoomKeys.ts';
import { useRoomLink } from './useRoomLink.ts';
import { rooms, type Venue } from './venue.ts';

/** With fewer seconds left, a hint would come too late. */
const lastHintAt = 2;

/** How long a page waits before it asks for its room again. */
const patience = 3000;

/** Milliseconds in which a player who is still typing cannot notice that he has won. */
const surprise = 1000;

/** `$http` has already shown a message. */
const unreachable = () => undefined;

/**
 * The page of a room game. It joins the room from its query, shows the frames of the room server, and sends the
 * player's commands. `bring` adds the game itself.
 */
export function useRoom<Game extends GamePart>(
  alias: GameAlias,
  bring: (room: Room) => Game,
  differences: Partial<RoomGame> = {},
  venue: Venue = rooms,
) {
  const page = usePage();
  const { after } = useTimers();
  const { game_mode, game_info, ...opened } = useGame(alias);
  const game = { ...opened.game, ...differences };
  const mode = game_mode as GameMode;
  const group = reactive(readJson<GroupInfo>(page.query.group_info) ?? ({} as GroupInfo));
  const user = stored.get('USER_INFO') ?? ({} as UserInfo);
  const state = newRoomState(game.clock);
  const developer = useDeveloper();
  useMusic('game');

  /** How many connections have failed in a row. */
  let failures = 0;
  const link = useRoomLink({
    venue,
    alias,
    mode,
    user,
    group,
    log: developer.log,
    onFrame: (frame) => follow(play.rules, frame),
    onLost({ isOut, wasSilent }) {
      developer.notify('WebSocket连接打开失败，请检查！');
      if (isOut) roomIsGone();
      else if (isOnline()) void checkRoom();
      // The page soon tries again, and the player is told only if that attempt fails, too. On a silent connection
      // nothing has happened for some seconds already, so he is told at once.
      if ((++failures > 1 || wasSilent) && !state.hasEnded) state.isNetworkLost = true;
    },
  });
  watch(link.isOpen, (isOpen) => {
    if (!isOpen) return void (state.isBehind = true);
    failures = 0;
    state.isNetworkLost = false;
  });

  const room: Room = {
    game,
    mode,
    isPractice: mode.endsWith('训练模式'),
    user,
    group,
    state,
    voice: usePageVoice({
      effect: (isRight) => `/static/mp3/${isRight ? game.rightSound : 'error'}.mp3`,
      onTrouble: () => (state.waitingFor = undefined),
    }),
    send(verb, ...fields) {
      developer.notify(`#${verb}#`);
      link.send(verb, ...fields);
    },
    isReachable() {
      if (!link.isOpen.value) toast('socket未准备好', { icon: 'error' });
      return link.isOpen.value;
    },
    notify: developer.notify,
    listening: useVoiceCommands({
      style: () => play.listening ?? usualListening,
      onStart: () => room.voice.stop(),
      onHeard: (text) => (play.onSaid ? play.onSaid(text) : followWish(text)),
    }),
    back: () => void page.back(),
  };
  const play = bring(room);
  const lobby = useLobby(room);
  const leaving = useLeaving(room, {
    isHost: () => lobby.isHost,
    words: play.words,
    close: link.close,
    keepsSeat: venue.keepsSeats,
  });

  function followWish(text: string) {
    const hint = fnCheckResultOnlyTips(text);
    developer.notify(`识:${text}=${hint}`);
    if (hint && hint !== '未匹配' && state.downtime > lastHintAt) play.onHint?.(hint);
  }

  function roomIsGone() {
    state.alert ||= '服务器断开，请稍后重试';
    link.close();
  }

  async function checkRoom() {
    const reply = await venue.askValid({ group_id: group.id }).catch(unreachable);
    if (reply?.code === 200 && reply.data === 1) roomIsGone();
  }

  let stopRetry: Stop | undefined;
  /** Joins the room, or ends the match if the server says that it is over. */
  async function refresh() {
    const reply = await venue.askGroup({ group_id: group.id, game_mode }).catch(unreachable);
    stopRetry?.();
    if (!reply) stopRetry = after(patience, () => void (page.visible.value && refresh()));
    else if (reply.code !== 200) void checkRoom(); // the room may have closed before the page opened
    if (reply?.code !== 200) return;
    Object.assign(group, reply.data);
    if (group.is_finished) {
      if (!state.hasEnded) state.endMatch(commonReactions(room).endingFor(group.best_user_list));
      return;
    }
    const obstacle = play.obstacle?.();
    if (obstacle) toast(obstacle);
    else link.connect();
  }

  async function readConfig() {
    const reply = await venue.askConfig({ game_id: game_info.id, game_mode }).catch(unreachable);
    if (reply?.code === 200) developer.isOn = Boolean(reply.data.dev_btn_show);
  }

  if (!mode) toast('游戏模式异常');
  else {
    onShow(() => {
      void refresh();
      void readConfig();
    });
    $eventBus.use('network_event', () => {
      state.isNetworkLost = !stored.get('networkStatus');
      if (!state.isNetworkLost) void refresh();
    });
    watch(
      () => state.isNetworkLost,
      (isLost) => !isLost && void checkRoom(),
    );
  }

  const hasJustWon = refAutoReset(false, surprise);
  watch(
    () => state.ending?.confetti,
    (flies = false) => (hasJustWon.value = flies),
  );

  /** Opens the next page from the box at the end of a match. The last key of an answer must not close it unseen. */
  function finish() {
    if (!state.ending?.leadsTo || hasJustWon.value) return;
    link.close();
    if (venue.leadsBack) return void page.back(venue.leadsBack);
    if (state.ending.leadsTo === 'lobby') return room.back();
    const ranksFirst = game.ranksFirst?.includes(room.isPractice ? '训练模式' : '联机模式');
    void page.redirect(gameAddress(alias, ranksFirst ? 'rank' : 'rank_detail'), {
      group_id: group.id,
      game_mode,
    });
  }

  onBackPress(() => {
    if (state.alert) leaving.closeAlert();
    else leaving.ask();
    return true;
  });
  useRoomKeys(state, {
    lobby: { Enter: lobby.start, '?': lobby.toggleReady, ShiftRight: lobby.toggleReady },
    play: play.keys,
    finish,
  });
  useKeyboardState(play.mayType);

  return {
    room,
    play,
    lobby,
    leaving,
    developer,
    /** True when there is no connection and the player should know it. */
    get isCutOff() {
      const hasNoLine = game.needsLine && !link.isOpen.value && !state.hasEnded && !leaving.isAsking;
      return state.isNetworkLost || hasNoLine;
    },
    isLinked: link.isOpen,
    enterAgain: link.enterAgain,
    finish,
  };
}

export type RoomPage = Omit<ReturnType<typeof useRoom>, 'play'>;
