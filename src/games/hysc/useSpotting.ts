import { computed } from 'vue';
import type { FrameRule } from '../room/frames.ts';
import type { Room } from '../room/room.ts';
import { roundControls } from '../rounds/controls.ts';
import { roundRules } from '../rounds/rules.ts';
import { useRounds } from '../rounds/useRounds.ts';
import { verdicts } from '../rounds/verdicts.ts';

/** Four words, one of them misspelt. The player whose turn it is picks that word, and then spells it correctly. */
export function useSpotting(room: Room) {
  const { state } = room;
  const round = useRounds(room, 60);
  const { passOn, succeed, misses } = verdicts(room, round);

  const choices = computed(() => {
    const { item_1, item_2, item_3, item_4 } = round.item ?? {};
    return [item_1, item_2, item_3, item_4].filter((word) => word !== undefined);
  });
  /** The number that was picked in this turn, or 0. */
  const picked = computed(() => Number(round.now._select_item) || 0);
  const hasFound = computed(() => picked.value > 0 && picked.value === round.now._item);
  const isPicking = computed(() => round.isTaken && !hasFound.value);
  const mayPick = computed(() => round.isMine && !picked.value && !state.answerStatus);

  const pick = (number: number) => void (mayPick.value && round.act('点击数字选项并判断', number));
  const submit = () => void (hasFound.value && !round.hasSubmitted && round.submitAndColour());

  const controls = roundControls(room, round, submit);

  const answers: FrameRule[] = [
    ['【5秒内未作答】', passOn('对方未作答，请您开始作答')],
    ['【选择错误，对方开始选择】', passOn('对方选择错误，请您开始作答')],
    ['【回答正确】', succeed],
    ...misses,
  ];

  return {
    round,
    choices,
    picked,
    isPicking,
    mayPick,
    hasFound,
    pick,
    submit,
    rules: roundRules(room, round, { answers, endsInLastRound: true }),
    ...controls,
    keys: {
      ...controls.keys,
      1: () => pick(1),
      2: () => pick(2),
      3: () => pick(3),
      4: () => pick(4),
    },
    mayType: () => round.isMine && hasFound.value && round.secondsLeft > 0 && !round.hasSubmitted,
  };
}
