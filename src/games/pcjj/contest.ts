import { computed, reactive, watch } from 'vue';
import type { TestWord } from '@contract/rooms.ts';
import { typeKey } from '../keys/answer.ts';
import { isOwnSeat, judge, type Room } from '../room/room.ts';
import { useHints } from '../spelling/useHints.ts';
import { clipOf } from '../voice/clips.ts';

/**
 * The actions in the spelling competition. One player spells a word, and the others watch. With each key, rooms get
 * only that letter, and finals get the whole text.
 */
export function useContest(room: Room, { tellsWhole = false } = {}) {
  const { state, voice, user, isPractice, send } = room;

  const play = reactive({
    words: [] as TestWord[],
    /** The index of the current word, and of its speller's seat. */
    index: 0,
    answer: '',
    /** The speller's answer as the other players see it. */
    shownAnswer: '',
    /** True while the clock runs and nothing has been submitted. */
    allowInput: false,
    hasSubmitted: false,
    /** True while the page offers the keyboard and the submit button. */
    canSubmit: false,
    /** The last round in which this player had a seat, if the page has seen it. */
    lastRound: undefined as number | undefined,
  });
  const entry = computed(() => play.words[play.index]);
  const word = computed(() => entry.value?.word ?? '');
  const isMine = computed(() => entry.value?.user_id === user.id);
  const mayAct = computed(() => isPractice || isMine.value);
  /** Eliminated players who play on for practice have the status of finished players. */
  const isChampionWord = computed(
    () => state.isPlaying && state.seats.filter(({ status }) => status < 100).length === 1,
  );
  /**
   * True for a player who has no seat in this round, and gets none in the next one. If a pupil misses the champion word,
   * the players who failed in the round before it compete again. Robots do not miss it.
   */
  const isOut = computed(() => {
    if (state.seats.length === 0 || state.seats.some((seat) => isOwnSeat(room, seat))) return false;
    const { lastRound = state.round } = play;
    return !isChampionWord.value || entry.value?.user_id === 0 || lastRound < state.round - 1;
  });

  /** The speller hears the word read slowly. The others only hear the word. */
  const spokenUrl = computed(() => entry.value && clipOf(entry.value, isMine.value ? 'reading' : 'word'));
  watch(spokenUrl, (url) => url && voice.preload([url]));
  /** The other players hear the hints, too. */
  const hints = useHints(room, { word: () => entry.value, mayAsk: () => mayAct.value && !state.isWaiting });

  /** Goes to another word, and clears the answer to the last one. */
  function turnTo(index: number, round = state.round) {
    if (index === play.index && round === state.round) return;
    Object.assign(play, { index, answer: '', shownAnswer: '', allowInput: false, hasSubmitted: false });
    Object.assign(state, { round, answerStatus: undefined });
    room.listening.stop();
  }

  /** Shows and plays to all players whether the speller's answer was right. */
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

  /** After a broken connection, sends the letters that the other players have not seen yet. */
  function catchUp(seen: string) {
    play.answer ||= seen;
    if (tellsWhole) return void (play.answer !== seen && tellOthers('点击字母按键', play.answer));
    let same = 0;
    while (same < seen.length && seen[same] === play.answer[same]) same++;
    if (same < seen.length) tellOthers('删除字母按键', seen.slice(0, same));
    for (const letter of play.answer.slice(same)) tellOthers('点击字母按键', letter);
  }

  /** One answer per word. The server judges it. The page only compares, to show the result at once. */
  function submit() {
    if (!play.canSubmit || !play.allowInput || !isMine.value) return;
    if (!play.answer) return room.notify('请先作答！');
    if (!room.isReachable()) return;
    room.listening.stop();
    judgeSpeller(play.answer.toLowerCase() === word.value.toLowerCase());
    handIn();
  }

  /** Also sends an answer again that was lost on a broken connection. The server counts one answer per word. */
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
    isChampionWord,
    isOut,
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
