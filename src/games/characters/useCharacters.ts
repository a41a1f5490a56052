import { computed, ref } from 'vue';
import type { RoundClock } from '@contract/rooms.ts';
import type { Hint } from '@/core/util/index.ts';
import { toast } from '@/platform/overlays/toast.ts';
import type { FrameRule } from '../room/frames.ts';
import type { GamePart, Room } from '../room/room.ts';
import { roundControls } from '../rounds/controls.ts';
import { roundRules } from '../rounds/rules.ts';
import { useRounds } from '../rounds/useRounds.ts';
import { verdicts } from '../rounds/verdicts.ts';
import type { ClipKind } from '../voice/usePageVoice.ts';

const mostPicks = 2;

/** The player whose turn it is picks tiles: one for the missing half of a character, or two that make a word. */
export function useCharacters(room: Room, clock: RoundClock) {
  const { voice, send } = room;
  const round = useRounds(room, clock);
  const { passOn, succeed, misses } = verdicts(room, round);
  const controls = roundControls(room, round, submit);
  const keys: GamePart['keys'] = {
    ...controls.keys,
    ...Object.fromEntries(Array.from({ length: 9 }, (_, index) => [index + 1, () => choose(index)])),
  };

  /** The last tapped tile, until the server has responded. The tap shows at once. */
  const tapped = ref<number>();
  const options = computed(() =>
    (round.now._choice ?? []).map(({ value, status }, index) => ({
      value,
      status: Boolean(status) !== (index === tapped.value),
    })),
  );
  const isComplete = computed(() => {
    const { _select_item: picked = 0, _item: wanted } = round.now;
    return picked > 0 && picked === wanted && tapped.value === undefined;
  });

  function choose(index: number) {
    const option = round.now._choice?.[index];
    if (!option?.value || !round.isMine || round.hasSubmitted || tapped.value !== undefined) return;
    if (!option.status && round.answer.length >= mostPicks)
      return void toast('不可以选了', { icon: 'error' });
    if (!room.isReachable()) return;
    tapped.value = index;
    if (option.status) round.act('取消选项', round.answer.replace(option.value, ''));
    else round.act('选中选项', round.answer + option.value);
  }
  function submit() {
    if (isComplete.value && !round.hasSubmitted) round.submitAndColour();
  }

  const clipUrl = (kind: ClipKind) => {
    const { pinyinUrl, definitionUrl, sentenceUrl } = round.item ?? {};
    return { word: pinyinUrl, definition: definitionUrl, sentence: sentenceUrl, part_of_speech: undefined }[
      kind
    ];
  };
  /** Only the player whose turn it is may ask to hear a clip again. The others hear it, too. */
  function ask(kind: ClipKind) {
    const url = clipUrl(kind);
    if (!url || !round.isMine) return;
    voice.say(url, kind);
    send(`play_${kind}`);
  }

  const wrong = ['【已作答:回答错误】', '【未作答:回答错误】'] as const;
  const answers: FrameRule[] = [
    [
      ['#进入房间#', '【抢答成功】', '【操作成功】', ...wrong, '播放错误音频提示start'],
      () => void (tapped.value = undefined),
    ],
    ['【未作答:回答错误】', passOn('对方未作答，请您开始作答', 1)],
    ['【已作答:回答错误】', passOn('对方选择错误，请您开始作答', 1)],
    ['【回答正确】', succeed],
    ...misses,
  ];

  return {
    round,
    options,
    isComplete,
    choose,
    submit,
    ask,
    rules: roundRules(room, round, { answers, clipUrl, endsInLastRound: true }),
    ...controls,
    keys,
    mayType: () => false,
    onHint: (hint: Hint) => void (hint === 'word' && ask('word')),
  };
}
