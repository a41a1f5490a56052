import { computed, ref } from 'vue';
import { toast } from '@/platform/overlays/toast.ts';
import type { FrameRule } from '../room/frames.ts';
import type { Room } from '../room/room.ts';
import { roundControls } from '../rounds/controls.ts';
import { roundRules } from '../rounds/rules.ts';
import { useRounds } from '../rounds/useRounds.ts';
import { verdicts } from '../rounds/verdicts.ts';
import { patientListening } from '../voice/useVoiceCommands.ts';

/**
 * All players use the same nine letters for the whole match. The player whose turn it is makes one word. Then all
 * players may buzz again.
 */
export function useWordGrid(room: Room) {
  const { state } = room;
  const round = useRounds(room, 180);
  const { fail, succeed } = verdicts(room, round);

  const letters = computed(() => {
    const { item_0, item_1, item_2, item_3, item_4, item_5, item_6, item_7, item_8 } = round.item ?? {};
    const cells = [item_0, item_1, item_2, item_3, item_4, item_5, item_6, item_7, item_8];
    return cells.filter((letter) => letter !== undefined);
  });
  const isTimeUp = ref(false);

  function submit() {
    if (!round.isMine || round.hasSubmitted) return;
    if (round.draft) round.submit();
    else toast('请先拼出一个单词');
  }
  /** The server accepts only letters that are still unused. */
  function type(letter: string) {
    const count = (text: string) => text.split(letter).length - 1;
    const there = count(letters.value.join(''));
    if (there > count(round.draft)) round.type(letter, '点击字母按键');
    else toast(there > 0 ? `字母${letter}已经用完了` : `九宫格里没有字母${letter}`);
  }
  function countUp() {
    isTimeUp.value = true;
    state.waitingFor = 'result';
  }

  const answers: FrameRule[] = [
    ['系统自动提交', () => toast('系统自动提交')],
    ['【回答正确】', succeed],
    [['【回答错误】', '【5秒内未作答】'], fail],
    ['#该轮时间到#', countUp],
  ];

  return {
    round,
    letters,
    isTimeUp,
    submit,
    type,
    rules: roundRules(room, round, {
      answers,
      endings: ['#比赛结束#', '最优答案，游戏结束'],
      scoreOf: ({ jggpc_point }) => jggpc_point,
    }),
    ...roundControls(room, round, submit),
    listening: patientListening,
    mayType: () => round.isMine && round.secondsLeft > 0 && !round.hasSubmitted,
  };
}
