import { computed } from 'vue';
import { toast } from '@/platform/overlays/toast.ts';
import { stop, type FrameRule } from '../room/frames.ts';
import type { Room } from '../room/room.ts';
import { roundRules } from '../rounds/rules.ts';
import { useRounds } from '../rounds/useRounds.ts';
import { verdicts } from '../rounds/verdicts.ts';
import { useHints } from '../spelling/useHints.ts';
import type { ClipKind } from '../voice/usePageVoice.ts';

const restOfKeys = 500;

/** Two players spell a word in turns, one letter each. After a miss the other player spells the whole word. */
export function useChain(room: Room) {
  const { state } = room;
  const round = useRounds(room, 60);
  const { fail } = verdicts(room, round);
  const hints = useHints(room, { word: () => round.item, mayAsk: () => round.isMine });

  /** Whether the current player has to spell a word or a letter. It is "nothing" until the clock runs. */
  const wanted = computed(() => {
    const { length = 0 } = round.now._answer ?? '';
    return length > 1 ? 'word' : length === 1 ? 'letter' : 'nothing';
  });
  const mayType = () =>
    round.isMine && wanted.value !== 'nothing' && Number(round.now._downtime5) > 0 && !round.hasSubmitted;

  const spellsWord = computed(() => round.isMine && wanted.value === 'word');
  /** The clips that can be heard again: all while the word is read out, later only the word. */
  const clips = computed<ClipKind[]>(() => {
    if (round.isTaken && state.waitingFor === 'pronouncer') return ['definition', 'word'];
    return spellsWord.value ? ['word'] : [];
  });

  function submit() {
    if (!spellsWord.value || round.hasSubmitted) return;
    room.listening.stop();
    round.submit();
  }

  /**
   * One letter per turn. Then the keys are locked for a moment, because one tap may be registered twice. The server can
   * lock them, too.
   */
  let lockedUntil = 0;
  const lock = (until: number, notice: string) => () => {
    lockedUntil = until;
    room.notify(notice);
    return stop;
  };
  function type(letter: string) {
    if (!mayType()) return;
    if (spellsWord.value) return round.type(letter, '点击字母按键不判断');
    if (Date.now() < lockedUntil) return toast('暂不可以点击');
    lockedUntil = Date.now() + restOfKeys;
    round.type(letter);
  }

  const answers: FrameRule[] = [
    ['点击锁:true', lock(0, '可以继续点击啦vvvvvvvvvvvvvvv')],
    ['点击锁:false', lock(Infinity, '不可以点击xxxxxxxxxxxxxxx')],
    ['本轮信息：轮次', () => void (lockedUntil = 0)],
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
    type,
    rules: roundRules(room, round, { answers }),
    keys: {
      1: () => void (spellsWord.value && hints.ask('word')),
      Enter: submit,
      ' ': hints.speak,
    },
    onHint: (hint: string) => void (hint === 'word' && hints.ask('word')),
  };
}
