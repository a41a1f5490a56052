/*
 * Leads through a fixed list of questions and posts the collected answers in one request. The
 * active index selects the step, and the current value and the options are computed from that
 * step, so a page can bind to the same refs for each question. Calling next moves the index
 * forward until the last question, where it saves instead and leaves the page after a reply with
 * code 200.
 */
import { computed, ref } from 'vue';
import type { PickerOption } from 'vant';
import type { BaseTypes } from '@contract/records/account.ts';
import type { QuestionnaireAnswers } from '@contract/records/user.ts';
import { oneAtATime } from '@/core/alone.ts';
import { $http } from '@/core/http.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';

interface Step {
  /** The field of the answer in the request. */
  name: keyof QuestionnaireAnswers;
  title: string;
  /** The field of the server's response that lists the options. */
  list?: keyof BaseTypes;
}

const steps: Step[] = [
  { name: 'age', title: '您的年龄是？' },
  { name: 'sex', title: '您的性别是？' },
  { name: 'education_id', title: '您当前的学历是？', list: 'education_list' },
  { name: 'school_type_id', title: '您当前的学校类型是？', list: 'school_type_list' },
  { name: 'certificate_id', title: '请选择您拥有的证书', list: 'certificate_list' },
];

const ages: PickerOption[] = Array.from({ length: 14 }, (_, index) => ({
  text: index + 6,
  value: index + 6,
}));

/** Asks five questions, one at a time, and sends all answers at the end. */
export function useQuestionnaire() {
  const { switchTab } = usePage();
  const leave = () => switchTab('/pages/tabbar/home/index');

  const types = useLoad(() => $http.getbaseTypeInfo());
  // Fields without a preset stay undefined, which is what next checks to hold the user at a
  // question.
  const answers = ref<Partial<QuestionnaireAnswers>>({ sex: 1 });
  const activeIndex = ref(0);
  const step = computed(() => steps[activeIndex.value]!);
  const value = computed({
    get: () => answers.value[step.value.name],
    // Writes into the reactive object under the current step's field, so answers to earlier
    // questions are kept.
    set: (value) => Object.assign(answers.value, { [step.value.name]: value }),
  });
  const options = computed((): PickerOption[] => {
    const { list } = step.value;
    // A step with a list has no options until the types have loaded.
    return list ? (types.data?.[list].map(({ id, title }) => ({ text: title, value: id })) ?? []) : ages;
  });

  const alone = oneAtATime();
  async function next() {
    if (value.value === undefined) return;
    if (activeIndex.value < steps.length - 1) return void activeIndex.value++;
    await alone(async () => {
      // A failed request becomes undefined, so the user stays on the last question with all
      // answers kept and can call next again.
      const reply = await $http.saveUserInfo(answers.value as QuestionnaireAnswers).catch(() => undefined);
      if (reply?.code === 200) await leave();
    });
  }

  return { types, activeIndex, step, value, options, next, leave };
}
