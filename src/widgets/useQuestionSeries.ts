import { computed, ref, shallowRef } from 'vue';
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
  /** A while after the last answer. When it completes with false, that answer can be given once more. */
  onEnd: () => Promise<boolean | void> | boolean | void;
  /** From a verdict to what follows it. */
  pause?: number;
}

/**
 * Questions that a server asks and judges one by one. From the moment an answer is sent until the next question is
 * open, nothing else is sent: not by a second tap, nor by the Enter key, nor by the end of the time.
 */
export function useQuestionSeries<Question>({ onOpen, onJudged, onEnd, pause = 1500 }: Options<Question>) {
  const { after } = useTimers();
  const questions = shallowRef<Question[]>([]);
  const index = ref(0);
  const phase = ref<'loading' | 'answering' | 'sending' | 'judged' | 'ending'>('loading');
  /** How the answer was, until the next question. */
  const verdict = ref<'success' | 'error'>();

  function open(at: number) {
    const question = questions.value[at];
    if (!question) return;
    index.value = at;
    verdict.value = undefined;
    phase.value = 'answering';
    onOpen(question);
  }

  async function end() {
    phase.value = 'ending';
    let isOver: boolean | void = false;
    try {
      isOver = await onEnd();
    } finally {
      if (isOver === false) phase.value = 'answering';
    }
  }

  return {
    questions,
    index,
    phase,
    verdict,
    question: computed(() => questions.value[index.value]),
    begin(list: Question[]) {
      questions.value = list;
      open(0);
    },
    /** `send` completes with nothing when the answer was not taken: then the question stays open. */
    async answer(send: (question: Question) => Promise<Judgement | undefined>) {
      const question = questions.value[index.value];
      if (phase.value !== 'answering' || !question) return;
      phase.value = 'sending';
      let judgement: Judgement | undefined;
      try {
        judgement = await send(question);
      } finally {
        if (!judgement) phase.value = 'answering';
      }
      if (!judgement) return;
      phase.value = 'judged';
      verdict.value = judgement.isRight ? 'success' : 'error';
      onJudged(judgement.isRight);
      const isLast = judgement.isLast || index.value === questions.value.length - 1;
      after(pause, () => (isLast ? void end() : open(index.value + 1)));
    },
  };
}
