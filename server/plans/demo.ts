import type { PlanAnswer, PlanRequest } from '../../contract/records/plan.ts';
import { demoAccount } from '../accounts/demo.ts';
import { keptRecord } from '../store/index.ts';
import { misspelt } from '../words/misspelling.ts';
import { addDays, dateOf, noonOf } from '../dates.ts';
import { openDay, punch } from './days.ts';
import { createPlan, type Plan } from './plans.ts';

const eveningOf = (date: string) => noonOf(date) + 7.5 * 3600_000;

/** Punches a day in the same way as a pupil. `wrong` has the indexes of the words that are spelled wrongly. */
function learn(pupil: number, plan: Plan, number: number, on: string, wrong: number[] = []) {
  const id = `${plan.id}-${number}`;
  const at = eveningOf(on);
  const { words } = openDay(pupil, id, at);
  const answers = words.map((word, index): Partial<PlanAnswer> => ({
    wordId: word.id,
    userSpell: wrong.includes(index) ? misspelt(word.id) : word.id,
  }));
  punch(
    pupil,
    {
      id,
      record: JSON.stringify(answers),
      replacement: on !== addDays(plan.first, number - 1),
    },
    at,
  );
}

function begin(number: number, daysAgo: number, asked: Omit<PlanRequest, 'wordSort' | 'rating'>) {
  const pupil = demoAccount(number)!.info.id;
  const first = addDays(dateOf(Date.now()), -daysAgo);
  const plan = createPlan(pupil, { wordSort: 'asc', rating: [], ...asked }, noonOf(first));
  return { pupil, plan, dateOf: (number: number) => addDays(first, number - 1) };
}

const cover = (name: string) => `/cdn/tavr/app/course/${name}.svg`;

const demo = keptRecord('demo plans', { isLaid: false });

/** Creates the demo pupils' plans around the current date. They learn through the same functions as other pupils. */
export function layDemoPlans() {
  if (demo.isLaid) return;
  // This pupil is in the middle of the plan. He has missed and made up two days, and has also missed yesterday.
  const steady = begin(1, 25, {
    name: '每天十个新单词',
    thesaurusId: 'course-1',
    needClockWordCount: 10,
    imgUrl: cover('school'),
  });
  for (let number = 1; number < 25; number++) {
    if (number === 9 || number === 16) continue;
    if (number === 10 || number === 17)
      learn(steady.pupil, steady.plan, number - 1, steady.dateOf(number), [2, 5]);
    learn(steady.pupil, steady.plan, number, steady.dateOf(number), [number % 10, (number + 4) % 10]);
  }

  const careful = begin(2, 9, {
    name: '动物朋友',
    thesaurusId: 'course-2',
    needClockWordCount: 6,
    imgUrl: cover('animals'),
  });
  for (let number = 1; number < 10; number++)
    learn(careful.pupil, careful.plan, number, careful.dateOf(number));

  begin(4, 0, {
    name: '巡回赛备赛',
    thesaurusId: 'orlent',
    needClockWordCount: 40,
    imgUrl: cover('kitchen'),
  });
  demo.isLaid = true;
}
