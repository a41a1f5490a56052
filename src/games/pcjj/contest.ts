import { computed, reactive, watch } from 'vue';
import type { TestWord } from '@contract/rooms.ts';
import { typeKey } from '../keys/answer.ts';
import { judge, type Room } from '../room/room.ts';
import { useHints } from '../spelling/useHints.ts';
import { clipOf } from '../voice/clips.ts';

/**
 * What a player can do in the spelling competition: one spells a word, the others watch. With each letter rooms are told
 * only that one, and finals all that stands there.
 */
export function useContest(room: Room, { tellsWhole = false } = {}) {
  const { state, voice, user, isPractice, send } = room;

  const play = reactive({
    words: [] as TestWord[],
    /** The word being spelt. Its place in the list is also that of its speller's seat. */
    index: 0,
    answer: '',
    /** The speller's answer as the others see it. */
    shownAnswer: '',
    /** The clock runs, and nothing has been submitted yet. */
    allowInput: false,
    hasSubmitted: false,
    /** The keyboard and the button to submit are on offer. */
    canSubmit: false,
  });
  const entry = computed(() => play.words[play.index]);
  const word = computed(() => entry.value?.word ?? '');
  const isMine = computed(() => entry.value?.user_id === user.id);
  const mayAct = computed(() => isPractice || isMine.value);

  /** The speller hears the word read out slowly, the others only hear it. */
  const spokenUrl = computed(() => entry.value && clipOf(entry.value, isMine.value ? 'reading' : 'word'));
  watch(spokenUrl, (url) => url && voice.preload([url]));
  /** The others hear them too. */
  const hints = useHints(room, { word: () => entry.value, mayAsk: () => mayAct.value && !state.isWaiting });

  /** With another word, nothing of the last one stays. */
  function turnTo(index: number, round = state.round) {
    if (index === play.index && round === state.round) return;
    Object.assign(play, { index, answer: '', shownAnswer: '', allowInput: false, hasSubmitted: false });
    Object.assign(state, { round, answerStatus: undefined });
    room.listening.stop();
  }

  /** Lets everybody feel how the answer of the speller went. */
  function judgeSpeller(isRight: boolean) {
    const seat = state.seats[play.index];
    if (seat) Object.assign(seat, { ok_status: isRight ? 1 : 0, is_submit: 1 });
    judge(room, isRight);
  }

  const tellOthers = (verb: string, text: string) => {
    if (isMine.value) send(verb, state.downtime, word.value, text);
  };

  function type(key: string) {
    if (!play.allowInput || !mayAct.value) return;
    const before = play.answer;
    play.answer = typeKey(before, key);
    if (key === 'del') tellOthers('删除字母按键', play.answer);
    else if (play.answer !== before) tellOthers('点击字母按键', tellsWhole ? play.answer : key);
  }

  /** After a lost connection the others get to see what was typed meanwhile. */
  function catchUp(seen: string) {
    play.answer ||= seen;
    if (tellsWhole) return void (play.answer !== seen && tellOthers('点击字母按键', play.answer));
    let same = 0;
    while (same < seen.length && seen[same] === play.answer[same]) same++;
    if (same < seen.length) tellOthers('删除字母按键', seen.slice(0, same));
    for (const letter of play.answer.slice(same)) tellOthers('点击字母按键', letter);
  }

  /** One answer a word. The server judges it; this page only compares. */
  function submit() {
    if (!play.canSubmit || !play.allowInput || !isMine.value) return;
    if (!play.answer) return room.notify('请先作答！');
    if (!room.isReachable()) return;
    room.listening.stop();
    judgeSpeller(play.answer.toLowerCase() === word.value.toLowerCase());
    handIn();
  }

  /** Also sends an answer again that was lost on its way. The server counts one a word. */
  function handIn() {
    Object.assign(play, { allowInput: false, hasSubmitted: true });
    send('提交答案', state.downtime, word.value, play.answer, play.index);
  }

  return {
    play,
    entry,
    word,
    spokenUrl,
    isMine,
    mayAct,
    hints,
    turnTo,
    judgeSpeller,
    type,
    catchUp,
    submit,
    handIn,
  };
}

export type Contest = ReturnType<typeof useContest>;
