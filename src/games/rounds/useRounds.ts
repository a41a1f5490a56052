import { computed, reactive, shallowRef, watch } from 'vue';
import type { RoomCommands, RoomFrame, RoomVerb, RoundClock } from '@contract/rooms.ts';
import type { Room } from '../room/room.ts';
import { missingLetters } from './missingLetters.ts';

const restOfButton = 2000;

type LetterVerb = Extract<keyof RoomCommands, `点击字母按键${string}`>;

/**
 * The state of a game in rounds, and the actions of its player. The page keeps no state of its own: the server sends
 * everything with every frame, and judges the answers.
 */
export function useRounds(room: Room, clock: RoundClock) {
  const { state, user, send } = room;

  /** The last frame of the server. */
  const now = shallowRef<Partial<RoomFrame>>({});
  const item = computed(() => now.value._wordlist?.[0]);
  /** True while a player has the turn, because he has buzzed first or the other player has failed. */
  const isTaken = computed(() => Boolean(Number(now.value._user_group_id)));
  const isMine = computed(() => isTaken.value && now.value._user_id === user.id);
  const mayBuzz = computed(() => !isTaken.value && now.value._quick_answer_status === '0');

  /** Seconds left for the player whose turn it is. It is 0 after his answer has been judged. */
  const secondsLeft = computed(() => {
    const { _downtime_type: type, _downtime5, _downtime20 } = now.value;
    return Number(type === 20 ? _downtime20 : _downtime5) || 0;
  });

  const missing = missingLetters();
  /** The command for the letters of a whole word in this turn. */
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
    secondsLeft,
    /**
     * What the player whose turn it is has given so far. After a round without a right answer, it is the right answer.
     */
    answer: '',
    /** Seconds until the players may buzz. */
    buzzIn: undefined as number | undefined,

    buzz,
    /** The same by touch. A second press within a short time is ignored, because one press may be registered twice. */
    press() {
      if (Date.now() - pressedAt < restOfButton) return;
      pressedAt = Date.now();
      buzz();
    },
    /** An action of the player whose turn it is. The message disappears, because it covers the submit button. */
    act(verb: RoomVerb, ...fields: (string | number)[]) {
      if (!isMine.value || !room.isReachable()) return;
      state.message = '';
      send(verb, ...fields);
    },
    /**
     * Sends a letter that is judged at once, and shown after that. The letters of a whole word are shown at once, and
     * those that a broken connection does not deliver are sent by `catchUp`.
     */
    type(letter: string, verb: LetterVerb = '点击字母按键并判断') {
      if (!/^[a-z]$/.test(letter) || !isMine.value) return;
      const { word = '' } = item.value ?? {};
      if (verb === '点击字母按键并判断') {
        const isCurrent = room.isReachable() && !state.isBehind;
        if (missing.accepts(letter, { word, text: round.answer, isCurrent }))
          round.act(verb, state.downtime, word, letter);
        return;
      }
      letterVerb = verb;
      round.typed = round.draft + letter;
      state.message = '';
      if (!state.isBehind) send(verb, state.downtime, word, letter);
    },
    /**
     * The letters of a whole word, or the tiles, that the player has chosen in this turn, including those that the server
     * has not confirmed yet.
     */
    typed: undefined as string | undefined,
    /**
     * The answer that the player would submit. After a broken connection the server may get letters twice, so the
     * letters typed on this page count.
     */
    get draft(): string {
      return round.typed ?? round.answer;
    },
    /**
     * The answer as the page shows it. The player sees his letters at once, because he would type a letter again that does
     * not appear. After his time only the letters count that the server has.
     */
    get shown(): string {
      return isMine.value && secondsLeft.value > 0 ? round.draft : round.answer;
    },
    /** After a reconnect, sends the letters again that the server has not received. */
    catchUp() {
      missing.showText(round.answer);
      if (!isMine.value || !letterVerb || !round.draft.startsWith(round.answer)) return;
      for (const letter of round.draft.slice(round.answer.length))
        send(letterVerb, state.downtime, item.value!.word, letter);
    },
    /** True after the player has submitted his answer in this turn. */
    hasSubmitted: false,
    beginTurn() {
      Object.assign(round, { hasSubmitted: false, typed: undefined });
      missing.beginTurn();
    },
    /**
     * Submits the answer so far. Just after a reconnect, the page would miss the verdict. So the answer waits until the
     * page has caught up.
     */
    submit() {
      if (!isMine.value) return;
      if (!round.draft) return room.notify('请先作答！');
      if (!room.isReachable()) return;
      round.hasSubmitted = true;
      if (!state.isBehind) send('提交答案', state.downtime, item.value!.word, round.draft);
    },
    /**
     * The same for questions with one right answer. The answer is coloured at once, before the server's verdict
     * arrives.
     */
    submitAndColour() {
      round.submit();
      if (round.hasSubmitted) state.answerStatus = round.draft === item.value?.word ? 'success' : 'error';
    },
  });
  return round;
}

export type Rounds = ReturnType<typeof useRounds>;
