import { computed, ref, shallowRef } from 'vue';
import { isOnline } from '@/platform/network.ts';
import { useTimers } from '@/platform/timers.ts';

export interface Judgement {
  isRight: boolean;
  /** The series ends after this question, even if the list has more. */
  isLast?: boolean;
}

interface Options<Question> {
  /** Called when a question is ready for an answer. */
  onOpen: (question: Question) => void;
  onJudged: (isRight: boolean) => void;
  /** Called a moment after the last answer. If it rejects or resolves to false, the pupil can call it again. */
  onEnd: () => Promise<boolean | void> | boolean | void;
  /** An answer given without a network is kept too, and sent later. Otherwise its question stays open. */
  holdsOffline?: boolean;
  /** Milliseconds between the verdict and the next question. */
  pause?: number;
}

/**
 * Questions that a server sends and judges one by one. After an answer is sent, no other can be sent until the
 * next question is open: neither by a second tap, nor by the Enter key, nor by the end of the time.
 */
export function useQuestionSeries<Question>({
  onOpen,
  onJudged,
  onEnd,
  holdsOffline = false,
  pause = 1500,
}: Options<Question>) {
  const { after } = useTimers();
  const questions = shallowRef<Question[]>([]);
  const index = ref(0);
  const phase = ref<'loading' | 'answering' | 'sending' | 'judged' | 'ending'>('loading');
  /** Whether the last answer was right, until the next question opens. */
  const verdict = ref<'success' | 'error'>();
  /**
   * An answer, or the end of the series, was sent and got no response. The server may have received it, and it
   * keeps the first answer to a question. So the pupil can only send the same one again.
   */
  const isHeld = ref(false);
  type Send = (question: Question) => Promise<Judgement | undefined>;
  let held: Send | undefined;

  function open(at: number) {
    const question = questions.value[at];
    if (!question) return;
    index.value = at;
    verdict.value = undefined;
    isHeld.value = false;
    phase.value = 'answering';
    onOpen(question);
  }

  async function end() {
    phase.value = 'ending';
    let isOver: boolean | void = false;
    try {
      isOver = await onEnd();
    } finally {
      isHeld.value = isOver === false;
      if (isHeld.value) phase.value = 'answering';
    }
  }

  return {
    questions,
    index,
    phase,
    verdict,
    isHeld,
    /** The answer can still be changed. */
    isOpen: computed(() => phase.value === 'answering' && !isHeld.value),
    question: computed(() => questions.value[index.value]),
    begin(list: Question[]) {
      questions.value = list;
      open(0);
    },
    /** `send` resolves to undefined if the server has not accepted the answer. Then the question stays open. */
    async answer(send: Send) {
      const question = questions.value[index.value];
      if (phase.value !== 'answering' || !question) return;
      if (verdict.value) return end(); // the answer is judged, and only the end of the series was not sent
      phase.value = 'sending';
      if (!isHeld.value) held = send;
      const mayArrive = holdsOffline || isOnline();
      let judgement: Judgement | undefined;
      try {
        judgement = await held!(question);
      } catch (failure) {
        isHeld.value ||= mayArrive;
        throw failure;
      } finally {
        if (!judgement) phase.value = 'answering';
      }
      if (!judgement) return;
      phase.value = 'judged';
      isHeld.value = false;
      verdict.value = judgement.isRight ? 'success' : 'error';
      onJudged(judgement.isRight);
      const isLast = judgement.isLast || index.value === questions.value.length - 1;
      after(pause, () => (isLast ? void end() : open(index.value + 1)));
    },
  };
}
