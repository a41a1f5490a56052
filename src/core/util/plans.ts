import type { PlanGroup, PlanSummary } from '@contract/records/plan.ts';

/** Shown while the user has no study plan. */
const noPlanYet = (): PlanSummary => ({
  name: '请创建您的Zin计划',
  allWordCount: 0,
  clockWordCount: 0,
  finishDays: 0,
  clockDays: 0,
  wordThesaurus: { name: 'please create your zin plan' },
});

/**
 * The plan for the plan card: the first unfinished plan of the latest month that has one. If all plans are
 * finished or over, the first plan of the latest month. Empty if no month has a plan.
 */
export function getLastItems(groups: PlanGroup[] | null | undefined): Partial<PlanSummary> {
  if (!Array.isArray(groups) || groups.length === 0) return noPlanYet();
  const months = groups.flatMap(({ mouthList }) => mouthList ?? []);
  const plans = months.reverse().flatMap(({ list }) => list ?? []);
  return (
    plans.find(({ clockDays, finishDays, isOver }) => !isOver && clockDays < finishDays) ?? plans[0] ?? {}
  );
}
