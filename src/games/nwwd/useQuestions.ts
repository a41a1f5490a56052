import { computed, ref, watch } from 'vue';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { stop, type FrameRule } from '../room/frames.ts';
import type { Room } from '../room/room.ts';
import type { Rounds } from '../rounds/useRounds.ts';
import { usualListening, type ListeningStyle } from '../voice/useVoiceCommands.ts';

const listening: ListeningStyle = { ...usualListening, longest: 10 };
const beforeReply = 200;

/** The clip for a response of the chat: yes, no or maybe. */
export const clipFor = (reply: string) =>
  ['yes', 'no', 'maybe'].findLast((word) => new RegExp(`\\b${word}\\b`, 'i').test(reply));

/** The player whose turn it is may ask aloud about the hidden word. His clock stands still meanwhile. */
export function useQuestions(room: Room, round: Rounds) {
  const { state, group, voice, send } = room;

  /** True between the end of a question and its answer. */
  const isThinking = ref(false);
  const isAsking = computed(() => Boolean(round.now._ask_status || round.now._ai_status));
  const mayAsk = computed(
    () => round.isMine && Boolean(round.now._downtime_type) && !round.now._ai_status && !isThinking.value,
  );

  function toggle() {
    if (!mayAsk.value) return;
    const { _change_people_num: hasPassed, _ask_num: count } = round.now;
    const isLate = hasPassed && !isAsking.value && (count || round.answer);
    if (isLate) return toast('不可以提问了');
    state.message = '';
    return void room.listening.toggle();
  }

  watch(
    () => room.listening.isOn,
    (isOn) => {
      if (isOn) return send('提问start');
      isThinking.value = true;
      if (room.listening.secondsLeft === 0)
        send('点击字母按键并判断', state.downtime, round.item?.word ?? '', '未询问');
      send('提问完毕，ai思考中');
    },
    { flush: 'sync' },
  );

  const talk = (content: string) =>
    $http
      .chatOneRoundMatch({ content, roomCode: group.id, round: state.round })
      .catch(() => undefined) // `$http` has already shown a message
      .finally(() => send('AIend'));

  /**
   * Every question must end, even if it was too short or not understood, because the other players wait for its end.
   */
  async function ask(text: string) {
    room.notify(`识:${text}`);
    const reply = text ? await talk(text) : undefined;
    const clip = reply?.code === 200 && clipFor(reply.data);
    if (clip) voice.say(`/static/mp3/aichat/${clip}.mp3`, undefined, undefined, beforeReply);
    isThinking.value = false;
    send('提问end');
  }

  /** A question is lost when the page is reloaded or its connection breaks. Ending it lets the other players go on. */
  function dropLost() {
    if (round.isMine && isAsking.value && !room.listening.isOn && !isThinking.value) send('提问end');
  }

  /** At the beginning of each round the chat is told the hidden word. */
  watch(
    () => round.now._round,
    () => {
      const word = round.item?.word;
      if (word)
        void talk(
          `当前考察的单词是： ${word},学生可以针对 ${word} 单词的相关信息做出提问,你只能回答 yes 、no、 或 maybe 即可`,
        );
    },
  );

  const rules: FrameRule[] = [
    [
      ['提问start成功', '提问end成功'],
      ({ content }) => {
        room.notify(content.replace(room.mode, ''));
        return stop;
      },
    ],
    ['#进入房间#', dropLost],
  ];
  return { isAsking, mayAsk, toggle, rules, listening, onSaid: (text: string) => void ask(text) };
}
