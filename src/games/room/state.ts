import { reactive } from 'vue';
import type { RoomFrame, SeatInfo } from '@contract/rooms.ts';

/** How far a room is: up to `countdown` its pages show the lobby, above that the game. */
export const phase = { waiting: 1, starting: 2, countdown: 3, answering: 5 } as const;

/** The words that end a match or a round. Those of a match come with a button that leads on. */
export const tips = {
  done: '完成',
  won: '优胜',
  fewWords: '单词不够，无法比赛',
  roundOver: '该轮结束',
} as const;
const lastTips: string[] = [tips.done, tips.won, tips.fewWords];

/** What the pages of all room games show. What only one game shows is its own. */
export function newRoomState(clock: number) {
  const state = reactive({
    gameStatus: phase.waiting as number,
    seats: [] as SeatInfo[],
    /** Counts the match in, on the buttons of the lobby. */
    startCount: undefined as number | undefined,
    round: 1,
    /** Seconds left on the answer clock. */
    downtime: clock,
    answerStatus: undefined as 'success' | 'error' | undefined,

    /** The players wait: something is being prepared or spoken. */
    isWaiting: true,
    /** The box at the end of a round or match, its words, and confetti for the winner. */
    allFinished: false,
    tip: '',
    confetti: false,
    roundResult: undefined as { round: number; closesIn: number } | undefined,
    isNetworkLost: false,
    /** Words that leave only the way back. */
    alert: '',

    get isPlaying(): boolean {
      return state.gameStatus > phase.countdown;
    },
    get hasEnded(): boolean {
      return state.allFinished && lastTips.includes(state.tip);
    },
    finish(tip: string, confetti = false) {
      Object.assign(state, { allFinished: true, isWaiting: false, tip, confetti });
    },
  });
  return state;
}
export type RoomState = ReturnType<typeof newRoomState>;

const emptySeat = (position: number): SeatInfo => ({
  id: 0,
  sort: position + 1,
  user_id: '',
  username: '空位置',
  status: -1,
});
export const isEmptySeat = ({ status }: SeatInfo) => status === -1;
export const isReady = ({ status }: SeatInfo) => status >= 1;

/** The seats of a frame, which may come as a list or as a map. A free one is shown in its place. */
export const seatsOf = ({ _total_user_info = [] }: RoomFrame) =>
  Object.values(_total_user_info).map((seat, position) => (seat as SeatInfo | null) ?? emptySeat(position));
