import type { FrameRule } from '../room/frames.ts';
import type { Room } from '../room/room.ts';
import { roundControls } from '../rounds/controls.ts';
import { roundRules } from '../rounds/rules.ts';
import { useClues } from '../rounds/useClues.ts';
import { useRounds } from '../rounds/useRounds.ts';
import { verdicts } from '../rounds/verdicts.ts';
import { useQuestions } from './useQuestions.ts';

/** Players get three clues, buzz, ask questions aloud, and then spell letter by letter. */
export function useGuessing(room: Room) {
  const { state } = room;
  const round = useRounds(room, 120);
  const { rules: clues, card } = useClues(room, round, 'last');
  const { rules: countdown, listening, onSaid, ...questions } = useQuestions(room, round);
  const { passOn, fail, succeed } = verdicts(room, round);

  const answers: FrameRule[] = [
    ['【抢答成功】', () => void (round.isMine && (state.message = '抢答成功，开始答题'))],
    [['【回答错误】', '【5秒内未作答】'], passOn('对方回答错误，请您开始作答')],
    ['【20秒内未作答】', passOn('对方回答错误，请重新抢答')],
    ['【回答正确】', succeed],
    [['【回答错误】', '【5秒内未作答】', '【20秒内未作答】'], fail],
  ];

  return {
    round,
    card,
    questions,
    rules: roundRules(room, round, { clues, countdown, answers }),
    keys: { ...roundControls(room, round).keys, ' ': questions.toggle },
    listening,
    onSaid,
    mayType: () =>
      round.isMine && round.secondsLeft > 0 && !questions.isAsking.value && round.answer !== round.item?.word,
  };
}
