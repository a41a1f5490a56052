import { computed, reactive, watch } from 'vue';
import type { TestWord } from '@contract/rooms.ts';
import { useTimers } from '@/platform/timers.ts';
import { typeKey } from '../keys/answer.ts';
import { judge, type Room } from '../room/room.ts';
import { clipOf } from '../voice/clips.ts';

const answeredAll = '已完成答题';
const othersGoOn = '其他选手还在答题，请稍候...';
const passTime = 1000;

/** The actions in speed spelling. Each player has a list of his own, and a passed word is added again at its end. */
export function useRace(room: Room) {
  const { state, group, voice, send } = room;
  const { after } = useTimers();

  const play = reactive({
    words: [...(group.test_wordlist ?? [])] as TestWord[],
    index: 0,
    answer: '',
    /** The answers that the server has accepted, from this page or from another one. */
    answered: [] as { word: string; isRight: boolean }[],
    /** True while the clock runs. */
    isOpen: false,
    hasSubmitted: false,
    isPassing: false,
  });
  const word = computed(() => play.words[play.index]);
  const isAnswered = (one = word.value) => play.answered.some((answer) => answer.word === one?.word);
  const mayType = () => state.isPlaying && !play.hasSubmitted && !play.isPassing && !state.ending;
  const mayAct = () => play.isOpen && mayType();
  watch(
    () => play.words[play.index + 1],
    (next) => next && voice.preload([clipOf(next, 'word')]),
  );

  function say() {
    if (!word.value || voice.clip === 'word') return;
    state.waitingFor = 'pronouncer';
    voice.say(clipOf(word.value, 'word'), 'word', () => (state.waitingFor = undefined));
  }
  /**
   * The clock starts when the first word has been heard. It does not wait for a player who cannot hear the word or
   * types already.
   */
  watch(
    () => state.waitingFor,
    (_, before) => {
      const isFirst = play.index === 0 && !play.isOpen && !state.ending;
      if (before === 'pronouncer' && isFirst) send('答题开始');
    },
  );

  /** Goes to a word, or to the next one after it that is not answered yet. */
  function turnTo(index: number) {
    if (state.ending) return;
    while (play.words[index] && isAnswered(play.words[index])) index++;
    Object.assign(play, { index, answer: '', hasSubmitted: false, isPassing: false });
    state.answerStatus = undefined;
    if (word.value) return;
    state.endRound(answeredAll, othersGoOn);
    send('题已答完', room.game.clock - state.downtime);
  }
  function goOn() {
    voice.stop();
    turnTo(play.index + 1);
    if (!state.ending) say();
  }

  /** One answer per word. The server judges it. The page only compares, to show the result at once. */
  function submit() {
    if (!word.value || !mayAct()) return;
    if (!play.answer) return room.notify('请先作答！');
    if (!room.isReachable()) return;
    room.listening.stop();
    state.waitingFor = undefined;
    judge(room, play.answer.toLowerCase() === word.value.word.toLowerCase());
    handIn();
  }

  /** Also sends an answer again that was lost on a broken connection. */
  function handIn() {
    play.hasSubmitted = true;
    send('提交答案', state.downtime, word.value!.word, play.answer, play.index);
  }

  /** Moves the word to the end of the list. */
  function pass() {
    if (!word.value || !mayAct()) return;
    play.isPassing = true;
    after(passTime, () => {
      if (!play.isPassing) return;
      play.words.push(word.value!);
      goOn();
    });
  }

  return {
    play,
    word,
    isAnswered,
    mayType,
    mayAct,
    say,
    turnTo,
    goOn,
    submit,
    handIn,
    pass,
    /** A player who types has heard enough of the word. */
    type(key: string) {
      if (!mayType()) return;
      state.waitingFor = undefined;
      play.answer = typeKey(play.answer, key);
    },
  };
}
export type Race = ReturnType<typeof useRace>;
