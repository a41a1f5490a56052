import type { BestPlayers, RoomFrame, SeatInfo } from '@contract/rooms.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { stop } from './frames.ts';
import { isOwnSeat, type Room } from './room.ts';
import { seatsOf, tips, type Ending } from './state.ts';

const usualCloseTime = 10;

/** Reactions that most games share. */
export const commonReactions = (room: Room) => {
  const { state, notify } = room;

  /** The box at the end of a match. A winner gets confetti, and the other players read who has won. */
  const endingOf = (champions: SeatInfo[]): Partial<Ending> =>
    champions.some((seat) => isOwnSeat(room, seat))
      ? { tip: tips.won, confetti: true }
      : { champions: champions.map(({ username }) => username) };

  return {
    /** A player has left the match. The others see it on his seat. */
    left(frame: RoomFrame) {
      if (frame._total_user_info) state.seats = seatsOf(frame);
      return stop;
    },

    kicked(frame: RoomFrame) {
      const isMeant = frame._target_user_id === room.user.id;
      if (isMeant && seatsOf(frame).some((seat) => isOwnSeat(room, seat)))
        state.alert = '房主已将您踢出该房间，将为您返回游戏大厅';
      return stop;
    },
    /** Guests read why they have to leave. A frame without seats is for a player who has left on another page. */
    dissolved({ _total_user_info }: RoomFrame) {
      if (_total_user_info && room.group.user_id !== room.user.id) toast('房主已离开房间');
      state.alert ||= room.game.wayBack;
      return stop;
    },
    /** After a reconnect, the frames that close a popup may be lost. A popup that is still open on the server comes again. */
    entered() {
      Object.assign(state, {
        isBehind: false,
        waitingFor: undefined,
        roundResult: undefined,
        nextRoundIn: undefined,
      });
    },
    goOn() {
      state.waitingFor = undefined;
    },
    countIn({ _downtime3 = 0 }: RoomFrame) {
      state.waitingFor = 'room';
      state.startCount = 4 - _downtime3;
    },
    takeSeats(frame: RoomFrame) {
      if (!frame._total_user_info) return;
      state.seats = seatsOf(frame);
      notify(`gameStatus = ${state.gameStatus}`);
    },

    showRoundResult(frame: RoomFrame) {
      state.seats = seatsOf(frame);
      state.roundResult = {
        round: frame._tip_round ?? state.round,
        name: frame._round_tag_name,
        closesIn: frame._tip_close_time || usualCloseTime,
        word: frame._wordlist?.[0]?.whole ?? frame._word,
      };
      return stop;
    },
    hideRoundResult() {
      state.roundResult = undefined;
    },

    crown: (champions: SeatInfo[]) => state.endMatch(endingOf(champions)),
    endingOf,
    /** The box for the list of winners that the server sends after the match. Here practice has no winners. */
    endingFor({ bast_user_ids: best }: BestPlayers = { bast_user_ids: [] }): Partial<Ending> {
      if (room.isPractice || best.length === 0) return {};
      if (best.includes(room.user.id)) return { tip: tips.won, confetti: true };
      return endingOf(state.seats.filter(({ user_id }) => best.includes(Number(user_id))));
    },

    /** Shows the server's text about an error. */
    report: (text: string) => () => {
      notify(text);
      toast(text, { icon: 'error' });
      return stop;
    },
  };
};
