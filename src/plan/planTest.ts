import { shallowRef } from 'vue';
import type { PlanProgress, PlanType, TransmitData } from '@contract/records/plan.ts';
import { $globalData } from '@/core/settings.ts';
import { ownWork } from '@/core/stored.ts';
import { usePage } from '@/platform/pages/index.ts';

/** Everything that the page before a spelling test knows about the test. */
export type TestOrigin = Pick<TransmitData, 'title' | 'zinPlanLogId' | 'wordReview' | 'dayId' | 'planClass'>;

const planTypeOf = ({ title }: TestOrigin): PlanType => (title === '生词复习' ? 'review' : 'clock');

/**
 * The storage key of an unfinished test. The pages before the test, the test itself and its result build the same key.
 */
export const progressKey = ({
  planType,
  zinPlanLogId = '',
  dayId = '',
  planClass,
}: { planType: PlanType } & Partial<Pick<TestOrigin, 'zinPlanLogId' | 'dayId' | 'planClass'>>) =>
  planClass === 'training' ? 'trainDateReview' : `zinPlanDate${planType}${zinPlanLogId}${dayId}`;

/** An unfinished test of this pupil. Unreadable data counts as no test. */
export function readProgress(key: string) {
  const kept = ownWork.get<Partial<PlanProgress>>(key);
  const isWhole =
    Number(kept?.zinPlanIndex) > 0 &&
    [kept?.planWordListData, kept?.answerarray].every((list) => Array.isArray(list) && list.length > 0);
  return isWhole ? (kept as PlanProgress) : undefined;
}

/** The query of the test. A test that goes on begins with the word after the last answer. */
const testQuery = (origin: TestOrigin, progress?: PlanProgress) => ({
  zinPlanLogId: origin.zinPlanLogId,
  zinPlanIndex: progress && progress.zinPlanIndex + 1,
  planType: planTypeOf(origin),
  answerarray: progress?.answerarray,
  wordReview: origin.wordReview,
  dayId: origin.dayId,
  planClass: origin.planClass,
});

const questionFor = (origin: TestOrigin, isBegun: boolean) =>
  isBegun
    ? {
        msg: '检测到您有之前未完成的打卡记录，是否继续去打卡?',
        confirmTitle: '继续打卡',
        cancelTitle: '重新打卡',
      }
    : {
        msg: `确认已学习完此阶段单词，是否立即去${planTypeOf(origin) === 'review' ? '测试' : '打卡'}？`,
        confirmTitle: '这就去',
        cancelTitle: '再看看',
      };

/**
 * Opens the spelling test in place of the page, after a question. The question also offers to go on with an unfinished
 * test.
 *
 *     <ConfirmBox v-if="question" v-bind="question" @confirm="enter" @cancel="close" @replace-to-zin-plan="restart" />
 */
export function usePlanTest(from: TestOrigin) {
  const { redirect } = usePage();
  // All reviews of new words share one storage key.
  const origin = {
    ...from,
    zinPlanLogId: from.zinPlanLogId ?? (from.planClass === 'training' ? undefined : 'revive'),
  };
  const question = shallowRef<ReturnType<typeof questionFor>>();
  const key = progressKey({ ...origin, planType: planTypeOf(origin) });
  const close = () => (question.value = undefined);

  function enter() {
    close();
    const progress = readProgress(key);
    // The test's own words. Another review may have replaced the list since.
    if (progress) $globalData.wordListJson = JSON.stringify(progress.planWordListData);
    void redirect('/pages/planZin/wordClockPreliminaryGame', testQuery(origin, progress));
  }

  return {
    question,
    ask: () => (question.value = questionFor(origin, readProgress(key) !== undefined)),
    enter,
    close,
    restart() {
      ownWork.remove(key);
      enter();
    },
  };
}
