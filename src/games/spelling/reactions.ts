/*
 * Turns what happens in a spelling match into changes of the room's state. The handlers share one
 * `room`, and those that return `stop` keep the frame from the rules after them.
 */
import type { RoomFrame } from '@contract/rooms.ts';
import { stop } from '../room/frames.ts';
import type { Room } from '../room/room.ts';
import { finished, seatsOf, tips } from '../room/state.ts';

/** Reactions of games in which a word is said, spelt and submitted as a whole. */
export const spellingReactions = (room: Room) => {
  const { state, group, listening } = room;
  return {
    /** The next word is about to be said. */
    resetClock() {
      state.downtime = state.clock;
      state.waitingFor = 'pronouncer';
      return stop;
    },
    openRound({ _zubieName: zubieName, _zubieEnName: zubieEnName }: RoomFrame) {
      state.ending = undefined;
      Object.assign(group, { zubieName, zubieEnName });
    },
    endRound() {
      listening.stop();
      state.endRound(tips.roundOver);
    },
    endMatch() {
      listening.stop();
      state.endMatch();
    },
    draw() {
      state.endMatch({ tip: tips.won, confetti: true });
      return stop;
    },
    allAnswered(frame: RoomFrame) {
      if (!frame._total_user_info) return;
      state.seats = seatsOf(frame);
      // One unfinished seat keeps the match open, but an empty list counts as finished.
      if (state.seats.some(({ status }) => status !== finished)) return;
      const { user_id, yes_num = 0 } = frame._best_user_info ?? {};
      // When the best player has no right answer, nobody gets confetti.
      const isBest = user_id === room.user.id && yes_num > 0;
      // An ending is carried over only if the match has already ended, so its tip survives when
      // confetti is added. Spreading `false` adds nothing.
      state.endMatch({ ...(state.hasEnded && state.ending), ...(isBest && { confetti: true }) });
    },
  };
};
