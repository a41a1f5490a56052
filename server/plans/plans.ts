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
  /** The date of its first day. */
  first: string;
  perDay: number;
  /** In the order in which they are learnt. They stay, though the bank grows. */
  words: string[];
  /** When the pupil was last asked whether he wants to make up for the day before. */
  askedOn?: string;
  /** A mark of what it was made from: the same request again is one whose reply was lost. */
  request: string;
}

/** What has happened on a day of a plan, by the day's id. Nothing is kept before the first start. */
export interface DayRecord {
  /** Its own words and those that the word book adds, fixed by the first start: positions lie on the device. */
  words: string[];
  fromBook: string[];
  startedAt: number;
  /** Once the day is punched. */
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

/** The easiest words first, and those of a theme together, as the classroom has them. */
const inOrder = bank.toSorted((one, other) => placeOf(one) - placeOf(other));

/** The words of a library, narrowed as the pupil has chosen. The organiser's libraries have no ratings. */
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

/** How long the app waits for a reply, and a pupil before he tries again. */
const aWhile = 60_000;

/** Each keeps all its words: nobody needs so many at a time, and thousands would fill the disk for everybody. */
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

/** What the pupil has earned with it stays his. */
export function deletePlan(pupil: number, id: number) {
  plans(pupil).delete(id);
  for (const day of dayRecords(pupil).keys()) if (day.startsWith(`${id}-`)) dayRecords(pupil).delete(day);
}

/** In days. */
export const lengthOf = ({ words, perDay }: Plan) => Math.ceil(words.length / perDay);

/** Whoever has begun late in the evening may end until this hour of the night. */
const nightHours = 4 * 3600_000;

export const isInTime = (date: string, kept: DayRecord | undefined, at: number) =>
  date === dateOf(at) ||
  (kept !== undefined && date === dateOf(kept.startedAt) && date === dateOf(at - nightHours));

/** A day of a plan, counted from 1. */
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

/** Counted from the records alone: a plan can have thousands of days, and the home page shows all plans at once. */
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

/** A group for each year, with its months in order. The latest plan of a month comes first: home shows that of the last. */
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
