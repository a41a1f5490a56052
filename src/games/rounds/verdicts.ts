import type { Room } from '../room/room.ts';
import type { Rounds } from './useRounds.ts';

/** What games in which one player answers after the other do about verdicts. */
export const verdicts = ({ state, voice }: Room, round: Rounds) => ({
  /** What the other player reads when the turn comes to him. The last miss gives it to nobody. */
  passOn: (text: string) => () => {
    if (!round.isMine && !round.now._change_people_num) state.message = text;
  },
  fail() {
    state.answerStatus = 'error';
    voice.judge(false);
  },
  /** Right letters in the middle of a word make no sound. */
  succeed() {
    if (round.answer.length !== round.now._word?.length) return;
    state.answerStatus = 'success';
    voice.judge(true);
  },
});
