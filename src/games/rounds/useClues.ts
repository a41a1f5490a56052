import { computed, ref } from 'vue';
import type { RoomTag } from '@contract/rooms.ts';
import { definitionVoiceUrl } from '@/core/util/index.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { anyFrame, type FrameRule } from '../room/frames.ts';
import type { Room } from '../room/room.ts';
import type { Rounds } from './useRounds.ts';

/**
 * The clues of games where a word is guessed: its first letter, another letter with the part of speech, and the
 * definition. `second` says which other letter.
 */
export function useClues({ state, voice }: Room, round: Rounds, second: 'second' | 'last') {
  const onlyFirst = ref(true);
  const place = computed(() => (second === 'last' ? (round.item?.word.length ?? 0) - 1 : 1));

  const sayLetter = (which: string, letter: string | undefined) =>
    letter && voice.say(`/static/mp3/letter26/${which}-${letter.toUpperCase()}.mp3`);

  /**
   * Above the answer box, which is still empty, or below it on tablets. The toast must not cover the clues or the
   * players.
   */
  const announce = (clue: string) => toast(clue, { top: 'calc(60% - 90px)' });

  const beforeSecond: RoomTag[] = ['#显示:线索1', '#即将开始此轮比赛#', '本轮信息：轮次'];
  function takeStage({ content }: { content: string }) {
    onlyFirst.value = beforeSecond.some((tag) => content.includes(tag));
  }
  function first() {
    const { word } = round.item ?? {};
    round.buzzIn = undefined;
    state.waitingFor = undefined;
    announce('线索一');
    sayLetter('first', word?.[0]);
    if (word) voice.preload([definitionVoiceUrl(word)]);
  }
  function other() {
    announce('线索二');
    sayLetter(second, round.item?.word[place.value]);
  }
  function definition() {
    announce('线索三');
    if (round.item) voice.say(definitionVoiceUrl(round.item.word), 'definition');
  }

  const rules: FrameRule[] = [
    [anyFrame, takeStage],
    ['#显示:线索1', first],
    ['#显示:线索2', other],
    ['#显示:线索3', definition],
  ];
  /** What the clue card shows. */
  const card = computed(
    () =>
      round.item && {
        cells: (onlyFirst.value ? round.item.line_1 : round.item.line_2) ?? [],
        note: `[ ${round.item.word.length} ] Letters；${onlyFirst.value ? '' : round.item.line_3}`,
        marked: onlyFirst.value ? undefined : place.value,
      },
  );
  return { rules, card };
}
