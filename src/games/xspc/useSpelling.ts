import { wordVoiceUrl } from '@/core/util/index.ts';
import type { FrameRule } from '../room/frames.ts';
import type { Room } from '../room/room.ts';
import { roundRules } from '../rounds/rules.ts';
import { useClues } from '../rounds/useClues.ts';
import { useRounds } from '../rounds/useRounds.ts';
import { keyListening } from '../voice/useVoiceCommands.ts';

/** Three clues, the buzz, and then letter by letter: a wrong one gives the other player his chance. */
export function useSpelling(room: Room) {
  const { state, voice, send } = room;
  const round = useRounds(room, 60);
  const { rules: clues, card } = useClues(room, round, 'second');

  /** What the other player reads when the turn comes to him. The last miss of a word gives it to nobody. */
  const passOn = (text: string) => () => {
    if (!round.isMine && !round.now._change_people_num) state.message = text;
  };
  function fail() {
    state.answerStatus = 'error';
    voice.judge(false);
  }
  /** Right letters in the middle of a word make no sound. */
  function succeed() {
    if (round.answer.length !== round.item?.word.length) return;
    state.answerStatus = 'success';
    voice.judge(true);
  }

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
    keys: {
      ShiftLeft: round.buzz,
      Z: round.buzz,
      Enter: round.submit,
      ' ': () => void (round.isMine && room.listening.toggle()),
    },
    /** Whoever has the turn types until the word is complete, or his time is up. */
    mayType: () => Number(round.now._downtime5) > 0 && round.answer !== round.item?.word,
    listening: keyListening,
    onHint(hint: string) {
      if (hint !== 'word' || !round.isMine || !round.item) return;
      voice.say(wordVoiceUrl(round.item.word), 'word');
      send('play_word');
    },
  };
}
