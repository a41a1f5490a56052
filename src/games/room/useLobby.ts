import { refAutoReset } from '@vueuse/core';
import { computed, reactive, ref, watch } from 'vue';
import type { SeatInfo } from '@contract/rooms.ts';
import { copyInviteUrl, inviteUrl, weixinInvite } from '@/core/share.ts';
import { isOnline } from '@/platform/network.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { isOwnSeat, type Room } from './room.ts';
import { isReady, phase } from './state.ts';

const fewest = 2;
/** Milliseconds. A pupil who presses again and again leaves less time between two presses. */
const restOfButton = 900;

/** The lobby of a room: getting ready, inviting friends, sending a player away, starting the match. */
export function useLobby(room: Room) {
  const { state, game, group, isPractice, send } = room;
  const isHost = computed(() => group.user_id === room.user.id);
  const ownSeat = computed(() => state.seats.find((seat) => isOwnSeat(room, seat)));
  /** True while the host is offline. He may be sending an invitation from another app. */
  const isHostAway = computed(() =>
    state.seats.some((seat) => seat.user_id === group.user_id && seat.online === 0),
  );
  /** The reason why the host cannot start. The text is empty where the page already shows the reason. */
  const obstacle = computed(() => {
    const ready = state.seats.filter(isReady).length;
    if (game.needsAll) return ready === group.people_num ? undefined : '';
    if (isPractice || (ready === state.seats.length && ready >= fewest)) return undefined;
    return ready < fewest ? '至少2个人才可以开始游戏' : '还有人未准备，不可以开始游戏';
  });
  /** The player whom the host is about to send away. */
  const unwanted = ref<SeatInfo>();

  const link = () => inviteUrl(game.alias, group);

  /**
   * True after "准备" has become "取消", or the reverse, until the pupil stops pressing. On a slow network, pupils press the
   * button until it changes, and their next press would undo the change.
   */
  const hasJustChanged = refAutoReset(false, restOfButton);
  watch(
    () => ownSeat.value?.status,
    (_, before) => (hasJustChanged.value = before !== undefined),
  );

  return reactive({
    isHost,
    ownSeat,
    isHostAway,
    obstacle,
    unwanted,

    hasJustChanged,
    toggleReady() {
      if (hasJustChanged.value) return void (hasJustChanged.value = true);
      const status = ownSeat.value?.status;
      if (isHost.value || (status !== 0 && status !== 1) || !room.isReachable()) return;
      send(status === 0 ? '准备就绪' : '取消准备');
    },

    start() {
      if (!isHost.value) return undefined;
      if (!isOnline()) return toast('网络异常', { icon: 'error' });
      if (!room.isReachable()) return undefined;
      if (obstacle.value !== undefined) return toast(obstacle.value);
      state.waitingFor = 'room';
      state.gameStatus = phase.starting;
      send('游戏开始');
    },

    /** The host may send away players who are not ready. */
    maySendAway: computed(() => isHost.value && !game.needsAll),
    confirmSendAway() {
      if (unwanted.value) send('踢人', unwanted.value.user_id);
      unwanted.value = undefined;
    },

    copyInvitation() {
      room.voice.mascot = 'donghua_daiji';
      void copyInviteUrl(link());
    },
    shareInvitation: () => void weixinInvite(link(), game.name),
  });
}
