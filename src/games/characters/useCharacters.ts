import { computed } from 'vue';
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
  const { state, voice, send } = room;
  const round = useRounds(room, clock);
  const { passOn, succeed, misses } = verdicts(room, round);
  const controls = roundControls(room, round, submit);
  const keys: GamePart['keys'] = {
    ...controls.keys,
    ...Object.fromEntries(Array.from({ length: 9 }, (_, index) => [index + 1, () => choose(index)])),
  };

  const options = computed(() =>
    (round.now._choice ?? []).map(({ value, status }) => ({
      value,
      status: round.typed?.includes(value) ?? Boolean(status),
    })),
  );
  /** False after the player has submitted, and after his time is up. */
  const mayPick = computed(() => round.isMine && !state.answerStatus);
  const maySubmit = computed(() => mayPick.value && round.draft.length === round.now._item);

  /** The server handles all taps in their order, so a tap does not wait for the response to the one before it. */
  function choose(index: number) {
    const { value, status } = options.value[index] ?? {};
    if (!value || !mayPick.value) return;
    if (!status && round.draft.length >= mostPicks) return void toast('不可以选了', { icon: 'error' });
    if (!room.isReachable()) return;
    const picked = status ? round.draft.replace(value, '') : round.draft + value;
    round.act(status ? '取消选项' : '选中选项', picked);
    round.typed = picked.slice(-round.now._item!); // where one tile is wanted, the next one replaces it
  }
  function submit() {
    if (maySubmit.value) round.submitAndColour();
  }
  /** Sends the tiles again that the server has not received. */
  function catchUp() {
    if (round.typed !== undefined && round.typed !== round.answer) round.act('选中选项', round.typed);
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
    ['#进入房间#', catchUp],
    // The last taps may have been too late, so now the tiles that the server has received are shown.
    [['【回答正确】', ...wrong], () => void (round.typed = undefined)],
    ['【未作答:回答错误】', passOn('对方未作答，请您开始作答', 1)],
    ['【已作答:回答错误】', passOn('对方选择错误，请您开始作答', 1)],
    ['【回答正确】', succeed],
    ...misses,
  ];

  return {
    round,
    options,
    mayPick,
    maySubmit,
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
