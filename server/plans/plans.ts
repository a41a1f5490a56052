import { createHash } from 'node:crypto';
import type { PlanAnswer, PlanDay, PlanGroup, PlanInfo, PlanRequest } from '../../contract/records/plan.ts';
import { Refusal } from '../http/handlers.ts';
import { withoutHost } from '../http/hosts.ts';
import { findLibrary, isOfficial, ratingOf } from '../library/libraries.ts';
import { masteredWords } from '../notebook/notebook.ts';
import { shuffled } from '../random.ts';
import { keptMaps, newId } from '../store/index.ts';
import { words as bank, type Topic, type Word } from '../words/index.ts';
import { topicNames } from '../words/names.ts';
import { isCore } from '../words/record.ts';
import { cardsOf } from './badges.ts';
import { addDays, dateOf, partsOf } from '../dates.ts';

export interface Plan {
  id: number;
  name: string;
  imgUrl: string;
  library: string;
  madeAt: number;
  /** The date of the plan's first day. */
  first: string;
  perDay: number;
  /** The words in the order of learning. The list does not change when the word bank grows. */
  words: string[];
  /** The date on which the pupil was last asked whether he wants to make up the previous day. */
  askedOn?: string;
  /** A hash of the request that created the plan, to recognise a request that is repeated after a lost response. */
  request: string;
}

/** The record of a plan's day. It exists from the first start of the day. */
export interface DayRecord {
  /** The day's own words. Both lists are fixed at the first start, because the device stores positions within them. */
  words: string[];
  fromBook: string[];
  startedAt: number;
  /** Missing until the day is punched. */
  answers?: PlanAnswer[];
  isMadeUp?: boolean;
}

export const plans = keptMaps<number, Plan>('plans');
export const dayRecords = keptMaps<string, DayRecord>('plan days');

export function findPlan(pupil: number, id: unknown) {
  const plan = plans(pupil).get(Number(id));
  if (!plan) throw new Refusal('没有找到这个计划，请返回重试');
  return plan;
}

const topics = Object.keys(topicNames) as Topic[];
const placeOf = ({ level, topic }: Word) => level * topics.length + topics.indexOf(topic);

/** All words, the easiest first and grouped by theme, in the same order as in the classroom. */
const inOrder = bank.toSorted((one, other) => placeOf(one) - placeOf(other));

/** The words of a library that match the pupil's choice. Ratings do not apply to the organiser's libraries. */
function chosenWords({
  thesaurusId,
  rating,
  kernel,
}: Pick<PlanRequest, 'thesaurusId' | 'rating' | 'kernel'>) {
  const library = findLibrary(thesaurusId);
  if (!library) throw new Refusal('没有找到这个词库');
  const wanted = Array.isArray(rating) && !isOfficial(library) ? rating : [];
  const words = inOrder
    .filter(library.fits)
    .filter((word) => wanted.length === 0 || wanted.includes(ratingOf(word)))
    .filter((word) => kernel !== true || isCore(word));
  if (words.length === 0) throw new Refusal('暂无词库');
  return { library, words };
}

export function countWords(code: string, rating: string[] | undefined) {
  const { library, words } = chosenWords({ thesaurusId: code, rating: rating ?? [] });
  return {
    id: library.id,
    name: library.name,
    imgUrl: library.picture,
    spellCount: words.length,
    kernelCount: words.filter(isCore).length,
  };
}

const order = {
  asc: <Item>(words: Item[]) => words,
  desc: <Item>(words: Item[]) => words.toReversed(),
  no: <Item>(words: Item[]) => shuffled(words),
};

/**
 * The time within which an equal request counts as a repetition: longer than the app's timeout, with time for the pupil
 * to try again.
 */
const aWhile = 60_000;

/** The largest number of plans per pupil. Each plan stores all its words, so more of them could fill the disk. */
const mostPlans = 100;

export function createPlan(pupil: number, asked: PlanRequest, at = Date.now()): Plan {
  const name = String(asked.name ?? '').trim();
  if (!name || name.length > 12) throw new Refusal('请起一个12个字以内的计划名');
  const { library, words } = chosenWords(asked);
  const perDay = Number(asked.needClockWordCount);
  if (!Number.isInteger(perDay) || perDay < 1) throw new Refusal('请选择每天的单词数');
  const imgUrl = withoutHost(String(asked.imgUrl ?? '').slice(0, 500));
  const wordSort = Object.hasOwn(order, asked.wordSort) ? asked.wordSort : 'asc';
  const spellings = words.map(({ spelling }) => spelling);
  const request = createHash('sha256')
    .update(JSON.stringify([name, imgUrl, library.id, perDay, wordSort, spellings]))
    .digest('base64');
  const again = [...plans(pupil).values()].find((one) => one.request === request && at - one.madeAt < aWhile);
  if (again) return again;
  if (plans(pupil).size >= mostPlans) throw new Refusal('计划太多了，请先删除不用的计划');

  const plan: Plan = {
    id: newId('plans', 11),
    name,
    imgUrl,
    library: library.id,
    madeAt: at,
    first: dateOf(at),
    perDay,
    words: order[wordSort](spellings),
    request,
  };
  plans(pupil).set(plan.id, plan);
  return plan;
}

/** Deletes a plan and its days. The pupil keeps the points. */
export function deletePlan(pupil: number, id: number) {
  plans(pupil).delete(id);
  for (const day of dayRecords(pupil).keys()) if (day.startsWith(`${id}-`)) dayRecords(pupil).delete(day);
}

/** The length of a plan in days. */
export const lengthOf = ({ words, perDay }: Plan) => Math.ceil(words.length / perDay);

/** A day that the pupil has started in the evening can be punched until four hours after midnight. */
const nightHours = 4 * 3600_000;

export const isInTime = (date: string, kept: DayRecord | undefined, at: number) =>
  date === dateOf(at) ||
  (kept !== undefined && date === dateOf(kept.startedAt) && date === dateOf(at - nightHours));

/** A day of a plan. `number` counts from 1. */
export function dayOf(pupil: number, plan: Plan, number: number, at: number): PlanDay {
  const id = `${plan.id}-${number}`;
  const planDate = addDays(plan.first, number - 1);
  const [year, month, day] = partsOf(planDate);
  const kept = dayRecords(pupil).get(id);
  const isMissed = planDate < dateOf(at) && !isInTime(planDate, kept, at);
  const state = kept?.answers ? (kept.isMadeUp ? 3 : 1) : isMissed ? 2 : 0;
  return { id, planDate, year, month, day, state };
}

export function findDay(pupil: number, id: unknown, at: number) {
  const [planId, number] = String(id).split('-').map(Number) as [number, number];
  const plan = findPlan(pupil, planId);
  if (!(Number.isInteger(number) && number >= 1 && number <= lengthOf(plan)))
    throw new Refusal('没有找到这一天，请返回重试');
  return { plan, number, day: dayOf(pupil, plan, number, at) };
}

export function daysOf(pupil: number, plan: Plan) {
  const now = Date.now();
  return Array.from({ length: lengthOf(plan) }, (_, index) => dayOf(pupil, plan, index + 1, now));
}

const isPunched = ({ state }: PlanDay) => state === 1 || state === 3;
export const finishedDays = (pupil: number, plan: Plan) => daysOf(pupil, plan).filter(isPunched);

/** Counts only the records of days, because a plan can have thousands of days and the home page shows all plans. */
function countFinishedDays(pupil: number, { id }: Plan) {
  let count = 0;
  for (const [day, { answers }] of dayRecords(pupil)) if (answers && day.startsWith(`${id}-`)) count++;
  return count;
}

export function planInfo(pupil: number, plan: Plan): PlanInfo {
  const library = findLibrary(plan.library);
  const mastered = masteredWords(pupil, (entry) => `plan ${plan.id}` in entry);
  const own = new Set(mastered.length > 0 ? plan.words : []);
  return {
    id: plan.id,
    name: plan.name,
    imgUrl: plan.imgUrl,
    wordThesaurus: {
      name: library?.name ?? '',
      ...(library && isOfficial(library) && { flag: library.id }),
    },
    needClockWordCount: plan.perDay,
    finishDays: lengthOf(plan),
    clockDays: countFinishedDays(pupil, plan),
    isOver: addDays(plan.first, lengthOf(plan) - 1) < dateOf(Date.now()),
    allWordCount: plan.words.length,
    clockWordCount: mastered.filter((word) => own.has(word)).length,
    cardNumber: cardsOf(pupil),
  };
}

/**
 * A group for each year, with its months in order. The latest plan of a month comes first, because the home page shows
 * the first plan of the last month.
 */
export function planList(pupil: number): PlanGroup[] {
  const latest = [...plans(pupil).values()].toSorted(
    (one, other) => other.madeAt - one.madeAt || other.id - one.id,
  );
  const monthOf = ({ first }: Plan) => first.slice(0, 7);
  const months = [...new Set(latest.map(monthOf))].toSorted();
  const years = [...new Set(months.map((month) => month.slice(0, 4)))];
  return years.map((year) => ({
    mouthList: months
      .filter((month) => month.startsWith(year))
      .map((month) => ({
        time: month.replace('-', '年') + '月',
        list: latest.filter((plan) => monthOf(plan) === month).map((plan) => planInfo(pupil, plan)),
      })),
  }));
}
