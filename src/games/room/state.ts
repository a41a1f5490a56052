import { reactive } from 'vue';
import type { RoomFrame, SeatInfo } from '@contract/rooms.ts';

/** The steps of a room. Up to `countdown` its pages show the lobby, after that the game. */
export const phase = { waiting: 1, starting: 2, countdown: 3, answering: 5 } as const;

/** The status of a seat whose player has answered everything, or whose time is up. */
export const finished = 100;

/** The titles of the box at the end of a round or a match. */
export const tips = {
  done: '完成',
  won: '优胜',
  fewWords: '单词不够，无法比赛',
  roundOver: '该轮结束',
  roundDone: '本轮完成',
} as const;

/** The box at the end of a round or a match. */
export interface Ending {
  tip: string;
  /** The page behind the box's button. At the end of a round there is no button, and the server closes the box. */
  leadsTo?: 'results' | 'lobby';
  confetti?: boolean;
  /** The reason for waiting, or for the early end. */
  note?: string;
  /** The names of the winners, for the players who have not won. */
  champions?: string[];
  /** The places of all players, in finals. */
  places?: { place: number; name: string }[];
}

/** The state that the pages of all room games show. State of a single game is kept by that game. */
export function newRoomState(clock: number) {
  const state = reactive({
    gameStatus: phase.waiting as number,
    seats: [] as SeatInfo[],
    /** The countdown to the match, shown on the buttons of the lobby. */
    startCount: undefined as number | undefined,
    round: 1,
    /** All seconds of the answer clock, and the seconds left. */
    clock,
    downtime: clock,
    answerStatus: undefined as 'success' | 'error' | undefined,

    /** The reason why the players have to wait. Meanwhile they cannot act. */
    waitingFor: 'room' as 'room' | 'pronouncer' | 'result' | undefined,
    ending: undefined as Ending | undefined,
    roundResult: undefined as { round: number; name?: string; closesIn: number; word?: string } | undefined,
    /** Seconds until the next round begins. */
    nextRoundIn: undefined as number | undefined,
    /** Tells the player what has just happened, and what to do. */
    message: '',
    isNetworkLost: false,
    /** True from the loss of a connection until the server has sent the state of the match again. */
    isBehind: false,
    /** A message after which the player can only leave. */
    alert: '',

    get isPlaying(): boolean {
      return state.gameStatus > phase.countdown;
    },
    get isWaiting(): boolean {
      return state.waitingFor !== undefined;
    },
    /** True when the match is over and the box leads to the next page. */
    get hasEnded(): boolean {
      return state.ending?.leadsTo !== undefined;
    },
    endRound(tip: string, note?: string) {
      Object.assign(state, { waitingFor: undefined, message: '', ending: { tip, note } satisfies Ending });
    },
    endMatch(ending: Partial<Ending> = {}) {
      state.endRound(tips.done);
      const note = state.seats.length === 1 ? '其他选手已离开' : undefined;
      state.ending = { tip: tips.done, leadsTo: 'results', note, ...ending };
    },
  });
  return state;
}
export type RoomState = ReturnType<typeof newRoomState>;

export const emptySeat = (position: number): SeatInfo => ({
  id: 0,
  sort: position + 1,
  user_id: '',
  username: '空位置',
  status: -1,
});
export const isEmptySeat = ({ status }: SeatInfo) => status === -1;
export const isReady = ({ status }: SeatInfo) => status >= 1;

/** The seats of a frame, which has them as a list or as a map. A free seat is shown in its place. */
export const seatsOf = ({ _total_user_info = [] }: RoomFrame) =>
  Object.values(_total_user_info).map((seat, position) => (seat as SeatInfo | null) ?? emptySeat(position));
