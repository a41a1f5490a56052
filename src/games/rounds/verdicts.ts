import type { FrameRule } from '../room/frames.ts';
import { judge, type Room } from '../room/room.ts';
import type { Rounds } from './useRounds.ts';

const wrong = ['【回答错误】', '【已作答:回答错误】', '【未作答:回答错误】'] as const;

/** The reactions to verdicts in games where the players answer one after the other. */
export function verdicts(room: Room, round: Rounds) {
  const { state, voice } = room;
  const tellOther = (text: string) => () => void (round.isMine || (state.message = text));
  const fail = () => judge(room, false);
  /** Rules for games where players choose before they answer, and can fail at either. */
  const misses: FrameRule[] = [
    ['【选择错误，重新开始抢答】', tellOther('对方选择错误，重新开始抢答')],
    ['【提交拼词错误，对方开始选择】', tellOther('对方拼词错误，请您开始作答')],
    [[...wrong, '【5秒内未作答】', '【选择错误，重新开始抢答】'], fail],
    ['【选择错误，对方开始选择】', () => voice.judge(false)],
  ];

  return {
    /**
     * Tells the other player that it is now his turn. After the last miss it is no player's turn. `passed` is how often
     * the turn has passed when the frame arrives.
     */
    passOn(text: string, passed = 0) {
      return () => void ((round.now._change_people_num ?? 0) === passed && tellOther(text)());
    },
    fail,
    /** Right letters in the middle of a word make no sound. */
    succeed() {
      if (round.answer.length === round.now._word?.length) judge(room, true);
    },
    misses,
  };
}
