import { computed, reactive, ref } from 'vue';
import { useTimers } from '@/platform/timers.ts';
import type { Room } from './room.ts';
import { finished, phase } from './state.ts';

const tellAfter = 500;
const closeAfter = 1000;
const backAfter = 500;

interface Options {
  isHost: () => boolean;
  /** The words that are sent back to the server. */
  words?: () => unknown[];
  close: () => void;
  /** The server is not told when the player leaves during the match, because he may come back. */
  keepsSeat?: boolean;
}

/** Asks before a player leaves his room. After that the page can only go back. */
export function useLeaving(room: Room, { isHost, words = () => [], close, keepsSeat }: Options) {
  const { state, send } = room;
  const { after } = useTimers();
  const isAsking = ref(false);
  const hasStarted = () => state.gameStatus > phase.waiting;

  const question = computed(() => {
    if (state.gameStatus === finished) return '您已完成答题，成绩会保留，确定要离开房间吗？';
    if (hasStarted()) return '游戏已开始，确定要离开房间吗？';
    if (isHost()) return '游戏未开始，离开房间后房间将解散，确定要离开房间吗？';
    const losesReady = state.gameStatus === phase.waiting ? '离开房间将取消准备' : '';
    return `游戏未开始，确定要离开房间吗？${losesReady}`;
  });

  function leave() {
    isAsking.value = false;
    room.voice.stop();
    if (!isHost() && state.gameStatus === phase.waiting) send('取消准备');
    const verb = hasStarted() ? '离开房间' : isHost() ? '解散房间' : '退出房间';
    state.alert = room.game.wayBack;
    state.waitingFor = undefined;
    if (!keepsSeat) after(tellAfter, () => send(verb, JSON.stringify(words())));
    after(closeAfter, close);
  }

  return reactive({
    isAsking,
    question,
    ask: () => void (isAsking.value = true),
    stay: () => void (isAsking.value = false),
    leave,
    /** After every alert of a room the page goes back. */
    closeAlert() {
      state.alert = '';
      after(backAfter, room.back);
    },
  });
}
