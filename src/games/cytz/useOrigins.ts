import { computed, reactive, watch } from 'vue';
import type { TestWord } from '@contract/rooms.ts';
import { typeKey } from '../keys/answer.ts';
import { judge, type Room } from '../room/room.ts';
import { useHints } from '../spelling/useHints.ts';
import { clipOf } from '../voice/clips.ts';

/** The actions of a player in a game where all players spell the same word at the same time. */
export function useOrigins(room: Room) {
  const { state, voice, send } = room;

  const play = reactive({
    words: [] as TestWord[],
    index: 0,
    answer: '',
    /** True while the clock runs. */
    isOpen: false,
    hasSubmitted: false,
  });
  const word = computed(() => play.words[play.index]);
  const hints = useHints(room, { word: () => word.value });
  watch(word, (next) => next && voice.preload([clipOf(next, 'reading')]));

  const mayType = () => play.isOpen && !play.hasSubmitted;

  function type(key: string) {
    if (!word.value || !mayType()) return;
    const before = play.answer;
    play.answer = typeKey(before, key);
    if (play.answer !== before) send('点击字母按键', state.downtime, word.value.word, key);
  }

  /**
   * One answer per word, even without a connection. The server judges it. The page only compares, to show the result at
   * once.
   */
  function submit() {
    if (!word.value || !mayType()) return;
    if (!play.answer) return room.notify('请先作答！');
    room.listening.stop();
    judge(room, play.answer.toLowerCase() === word.value.word.toLowerCase());
    handIn();
  }

  /** Also sends an answer again that was lost on a broken connection. */
  function handIn() {
    play.hasSubmitted = true;
    send('提交答案', state.downtime, word.value!.word, play.answer, play.index + 1);
  }

  return { play, word, hints, mayType, type, submit, handIn };
}
export type Origins = ReturnType<typeof useOrigins>;
