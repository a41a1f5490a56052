import { computed, reactive, ref } from 'vue';
import { letterOf, lookOf, type RootDrillQuestion } from './questions.ts';

/** A line between an item on the left and one on the right. */
export interface MatchLink {
  l: number;
  r: number;
}

/** The pupil's work on the current question. */
export interface Work {
  /** The index of the chosen option or picture, or -1. */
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

/** Joins two items. The new line replaces the earlier line of the left item. */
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

/** The number of right answers out of five that counts as mastered. */
const enough = 3;

/** Shows question after question, then the result. A missing answer counts as wrong. */
export function useQuiz(questions: RootDrillQuestion[], onFinish?: (isMaster: boolean) => void) {
  const index = ref(0);
  const answers = ref<RootDrillAnswer[]>([]);
  const allFinish = ref(false);
  const work = reactive<Work>({ chosen: -1, links: [], typed: '' });

  const question = computed(() => questions[index.value]!);
  /** The submitted answer, once there is one. */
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
    /** The first call for a question submits the answer, the second one goes on. */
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
