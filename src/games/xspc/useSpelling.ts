import type { FrameRule } from '../room/frames.ts';
import type { Room } from '../room/room.ts';
import { roundControls } from '../rounds/controls.ts';
import { roundRules } from '../rounds/rules.ts';
import { useClues } from '../rounds/useClues.ts';
import { useRounds } from '../rounds/useRounds.ts';
import { verdicts } from '../rounds/verdicts.ts';
import { patientListening } from '../voice/useVoiceCommands.ts';

/** Players get three clues, buzz, and then spell letter by letter. A wrong letter gives the other player a chance. */
export function useSpelling(room: Room) {
  const { state } = room;
  const round = useRounds(room, 60);
  const { passOn, fail, succeed } = verdicts(room, round);
  const { rules: clues, card } = useClues(room, round, 'second');

  const answers: FrameRule[] = [
    ['【抢答成功】', () => void (round.isMine && (state.message = '抢答成功，开始答题'))],
    ['【5秒内未作答】', passOn('对方未作答，请您开始作答')],
    ['【回答错误】', passOn('对方回答错误，请您开始作答')],
    [['【回答错误】', '【5秒内未作答】'], fail],
    ['【回答正确】', succeed],
  ];

  return {
    round,
    card,
    rules: roundRules(room, round, { clues, answers }),
    ...roundControls(room, round),
    listening: patientListening,
    /** The keyboard is open until the word is complete or the time for the letter is up. */
    mayType: () => Number(round.now._downtime5) > 0 && round.answer !== round.item?.word,
  };
}
