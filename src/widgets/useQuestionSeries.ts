import { computed, ref, shallowRef } from 'vue';
import { isOnline } from '@/platform/network.ts';
import { useTimers } from '@/platform/timers.ts';

export interface Judgement {
  isRight: boolean;
  /** Nothing more is asked, whatever the list still holds. */
  isLast?: boolean;
}

interface Options<Question> {
  /** A question is there to be answered: the first one, or the next. */
  onOpen: (question: Question) => void;
  onJudged: (isRight: boolean) => void;
  /** A while after the last answer. When it fails or completes with false, it can be called once more. */
  onEnd: () => Promise<boolean | void> | boolean | void;
  /** An answer that was given without a network is held as well, and sent later. Otherwise its question stays open. */
  holdsOffline?: boolean;
  /** From a verdict to what follows it. */
  pause?: number;
}

/**
 * Questions that a server asks and judges one by one. From the moment an answer is sent until the next question is
 * open, nothing else is sent: not by a second tap, nor by the Enter key, nor by the end of the time.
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
  /** How the answer was, until the next question. */
  const verdict = ref<'success' | 'error'>();
  /**
   * An answer or the end was sent and brought no response. The server may have received it, and keeps the first answer to
   * a question. So the pupil can only send the same once more.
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
    /** `send` completes with nothing when the answer was not taken: then the question stays open. */
    async answer(send: Send) {
      const question = questions.value[index.value];
      if (phase.value !== 'answering' || !question) return;
      if (verdict.value) return end(); // the answer was judged, only the end was lost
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
