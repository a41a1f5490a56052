import { computed, reactive, shallowRef, watch } from 'vue';
import type { RoomCommands, RoomFrame, RoomVerb, RoundClock } from '@contract/rooms.ts';
import type { Room } from '../room/room.ts';

const restOfButton = 2000;

type LetterVerb = Extract<keyof RoomCommands, `点击字母按键${string}`>;

/**
 * What the page of a game in rounds shows, and what its player can do. The page keeps nothing of its own: the server
 * sends everything with every frame, and judges what is answered.
 */
export function useRounds(room: Room, clock: RoundClock) {
  const { state, user, send } = room;

  /** What the server has said last. */
  const now = shallowRef<Partial<RoomFrame>>({});
  const item = computed(() => now.value._wordlist?.[0]);
  /** Somebody has the turn: he has buzzed first, or the other one has failed. */
  const isTaken = computed(() => Boolean(Number(now.value._user_group_id)));
  const isMine = computed(() => isTaken.value && now.value._user_id === user.id);
  const mayBuzz = computed(() => !isTaken.value && now.value._quick_answer_status === '0');

  /** How the letters of a whole word are sent in this turn. */
  let letterVerb: LetterVerb | undefined;

  function buzz() {
    if (mayBuzz.value && room.isReachable()) send('抢答');
  }
  let pressedAt = -Infinity;
  watch(mayBuzz, () => (pressedAt = -Infinity));

  const round = reactive({
    clock,
    now,
    item,
    isTaken,
    isMine,
    mayBuzz,
    /** What whoever has the turn has given so far; after a round without a right answer, the right one. */
    answer: '',
    /** Counts down to the moment when everybody may buzz. */
    buzzIn: undefined as number | undefined,

    buzz,
    /** The same by touch, where one press is easily felt twice. */
    press() {
      if (Date.now() - pressedAt < restOfButton) return;
      pressedAt = Date.now();
      buzz();
    },
    /** Whoever has the turn does something. He knows what to do, and the message lies over the button to submit. */
    act(verb: RoomVerb, ...fields: (string | number)[]) {
      if (!isMine.value || !room.isReachable()) return;
      state.message = '';
      send(verb, ...fields);
    },
    /** Hands a letter over. It shows once the server has taken it. */
    type(letter: string, verb: LetterVerb = '点击字母按键并判断') {
      if (!/^[a-z]$/.test(letter)) return;
      if (verb !== '点击字母按键并判断' && isMine.value && room.isReachable()) {
        letterVerb = verb;
        round.typed = round.draft + letter;
      }
      round.act(verb, state.downtime, item.value?.word ?? '', letter);
    },
    /** The letters of a whole word that he has typed in this turn, also those that the server has not taken yet. */
    typed: '',
    /** What he would hand in. A line that comes back may bring the server letters twice: what was typed here counts. */
    get draft(): string {
      return round.typed || round.answer;
    },
    /** Sends again what the server has not got. */
    catchUp() {
      if (!isMine.value || !letterVerb || !round.draft.startsWith(round.answer)) return;
      for (const letter of round.draft.slice(round.answer.length))
        send(letterVerb, state.downtime, item.value!.word, letter);
    },
    /** He has handed in his answer in this turn. */
    hasSubmitted: false,
    /** Hands in what has been given so far. */
    submit() {
      if (!isMine.value) return;
      if (!round.draft) return room.notify('请先作答！');
      if (!room.isReachable()) return;
      round.hasSubmitted = true;
      send('提交答案', state.downtime, item.value!.word, round.draft);
    },
    /** The same where there is one right answer: it is coloured at once, and the server's verdict follows. */
    submitAndColour() {
      round.submit();
      if (round.hasSubmitted) state.answerStatus = round.draft === item.value?.word ? 'success' : 'error';
    },
  });
  return round;
}

export type Rounds = ReturnType<typeof useRounds>;
