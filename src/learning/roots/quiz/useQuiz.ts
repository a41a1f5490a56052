import { computed, reactive, ref } from 'vue';
import { letterOf, lookOf, type RootDrillQuestion } from './questions.ts';

/** A line between an item on the left and one on the right. */
export interface MatchLink {
  l: number;
  r: number;
}

/** What the pupil has done about a question so far. */
export interface Work {
  /** The place of the option or picture that he chose, or -1. */
  chosen: number;
  links: MatchLink[];
  typed: string;
}

export interface RootDrillAnswer {
  questionIndex: number;
  userAns: string;
  rightAns: string;
  correct: boolean;
}

export const isRightLink = ({ leftList }: RootDrillQuestion, { l, r }: MatchLink) => leftList![l]!.ans === r;

/** Joins two items; whatever was joined to the left one before makes way. */
export const joined = (links: MatchLink[], link: MatchLink) => [
  ...links.filter(({ l }) => l !== link.l),
  link,
];

const judges: Record<
  ReturnType<typeof lookOf>,
  (question: RootDrillQuestion, work: Work) => [userAns: string, correct: boolean]
> = {
  text: ({ options, correctIndex }, { chosen }) =>
    chosen < 0 ? ['未选择答案', false] : [`${letterOf(chosen)} ${options![chosen]}`, chosen === correctIndex],
  pictures: ({ correctIndex }, { chosen }) =>
    chosen < 0 ? ['未选择答案', false] : [`第${chosen + 1}张图片`, chosen === correctIndex],
  matching(question, { links }) {
    const right = links.filter((link) => isRightLink(question, link)).length;
    return [`正确连线 ${right}/${links.length}`, right === question.leftList!.length];
  },
  typing({ answer }, { typed }) {
    const text = typed.trim().toLowerCase();
    return [text || '未填写', text === answer.toLowerCase()];
  },
};

/** How many right answers out of five make a master. */
const enough = 3;

/** Question after question, then the result. Nothing chosen counts as a wrong answer. */
export function useQuiz(questions: RootDrillQuestion[], onFinish?: (isMaster: boolean) => void) {
  const index = ref(0);
  const answers = ref<RootDrillAnswer[]>([]);
  const allFinish = ref(false);
  const work = reactive<Work>({ chosen: -1, links: [], typed: '' });

  const question = computed(() => questions[index.value]!);
  /** How the question was answered, once it is. */
  const answer = computed(() => answers.value[index.value]);
  const score = computed(() => answers.value.filter(({ correct }) => correct).length);
  const isLast = computed(() => index.value === questions.length - 1);

  function show(next: number) {
    index.value = next;
    Object.assign(work, { chosen: -1, links: [], typed: '' });
  }

  function submit() {
    const [userAns, correct] = judges[lookOf(question.value)](question.value, work);
    answers.value.push({ questionIndex: index.value, userAns, rightAns: question.value.answer, correct });
  }

  return reactive({
    total: questions.length,
    index,
    question,
    work,
    answer,
    answers,
    score,
    isLast,
    allFinish,
    isMaster: computed(() => score.value >= enough),
    /** Submits the answer, then goes on. */
    next() {
      if (!answer.value) return submit();
      if (!isLast.value) return show(index.value + 1);
      allFinish.value = true;
      return onFinish?.(score.value >= enough);
    },
    restart() {
      answers.value = [];
      allFinish.value = false;
      show(0);
    },
  });
}

export type Quiz = ReturnType<typeof useQuiz>;
