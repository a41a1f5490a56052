import { computed } from 'vue';
import type { FrameRule } from '../room/frames.ts';
import type { Room } from '../room/room.ts';
import { roundRules } from '../rounds/rules.ts';
import { useRounds } from '../rounds/useRounds.ts';
import { verdicts } from '../rounds/verdicts.ts';
import { useHints } from '../spelling/useHints.ts';
import type { ClipKind } from '../voice/usePageVoice.ts';

/** Two players spell a word in turns, a letter each. Whoever misses his hands the other one the whole word. */
export function useChain(room: Room) {
  const { state } = room;
  const round = useRounds(room, 60);
  const { fail } = verdicts(room, round);
  const hints = useHints(room, { word: () => round.item, mayAsk: () => round.isMine });

  /** What whoever has the turn is asked for. Before the clock runs it is nothing yet. */
  const wanted = computed(() => {
    const { length = 0 } = round.now._answer ?? '';
    return length > 1 ? 'word' : length === 1 ? 'letter' : 'nothing';
  });
  const mayType = () =>
    round.isMine && wanted.value !== 'nothing' && Number(round.now._downtime5) > 0 && !round.hasSubmitted;

  const spellsWord = computed(() => round.isMine && wanted.value === 'word');
  /** What can be heard again: everything while the word is read out, later the word alone. */
  const clips = computed<ClipKind[]>(() => {
    if (round.isTaken && state.waitingFor === 'pronouncer') return ['definition', 'word'];
    return spellsWord.value ? ['word'] : [];
  });

  function submit() {
    if (!spellsWord.value || round.hasSubmitted) return;
    room.listening.stop();
    round.submit();
  }

  const answers: FrameRule[] = [
    [
      '#字母单拼结果#未拼写',
      () => {
        state.message = round.isMine ? '您未拼写，对方获得全拼机会！' : '对方未拼写，您获得此次全拼机会！';
      },
    ],
    ['#单词整拼公布#', ({ _ok_status }) => (_ok_status ? undefined : fail())],
  ];

  return {
    round,
    wanted,
    clips,
    hints,
    submit,
    mayType,
    type(letter: string) {
      if (mayType()) round.type(letter, spellsWord.value ? '点击字母按键不判断' : '点击字母按键并判断');
    },
    rules: roundRules(room, round, { answers }),
    keys: {
      1: () => void (spellsWord.value && hints.ask('word')),
      Enter: submit,
      ' ': hints.speak,
    },
    onHint: (hint: string) => void (hint === 'word' && hints.ask('word')),
  };
}
