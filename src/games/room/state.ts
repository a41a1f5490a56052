import { reactive } from 'vue';
import type { RoomFrame, SeatInfo } from '@contract/rooms.ts';

/** How far a room is: up to `countdown` its pages show the lobby, above that the game. */
export const phase = { waiting: 1, starting: 2, countdown: 3, answering: 5 } as const;

/** The status of a seat whose player has answered everything, or whose time is up. */
export const finished = 100;

/** The words that end a match or a round. */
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
  /** Where the button of the box leads. The end of a round has none, and the server closes it. */
  leadsTo?: 'results' | 'lobby';
  confetti?: boolean;
  /** What the player waits for, or why it is over so soon. */
  note?: string;
  /** Those who have won, for those who have not. */
  champions?: string[];
  /** The places of all players, in finals. */
  places?: { place: number; name: string }[];
}

/** What the pages of all room games show. What only one game shows is its own. */
export function newRoomState(clock: number) {
  const state = reactive({
    gameStatus: phase.waiting as number,
    seats: [] as SeatInfo[],
    /** Counts the match in, on the buttons of the lobby. */
    startCount: undefined as number | undefined,
    round: 1,
    /** All seconds of the answer clock, and those that are left. */
    clock,
    downtime: clock,
    answerStatus: undefined as 'success' | 'error' | undefined,

    /** What the players wait for; meanwhile they can do nothing. */
    waitingFor: 'room' as 'room' | 'pronouncer' | 'result' | undefined,
    ending: undefined as Ending | undefined,
    roundResult: undefined as { round: number; name?: string; closesIn: number; word?: string } | undefined,
    /** Seconds until the next round begins. */
    nextRoundIn: undefined as number | undefined,
    /** Tells the player what has just happened, and what he should do. */
    message: '',
    isNetworkLost: false,
    /** Words that leave only the way back. */
    alert: '',

    get isPlaying(): boolean {
      return state.gameStatus > phase.countdown;
    },
    get isWaiting(): boolean {
      return state.waitingFor !== undefined;
    },
    /** The match is over: the box leads on. */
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

/** The seats of a frame, which may come as a list or as a map. A free one is shown in its place. */
export const seatsOf = ({ _total_user_info = [] }: RoomFrame) =>
  Object.values(_total_user_info).map((seat, position) => (seat as SeatInfo | null) ?? emptySeat(position));
