import { dateOf } from '../dates.ts';
import { keptMaps } from '../store/index.ts';

/** A punched day of a plan, or a review. Points, badges, cards and ladders are calculated from these records. */
export interface Effort {
  at: number;
  right: number;
  wrong: number;
  /** The change in the number of mastered words. It is negative after forgotten words, and missing in older records. */
  mastered?: number;
  /** Missing for a review. */
  day?: {
    id: string;
    plan: string;
    date: string;
    isMadeUp: boolean;
    /** Missing in older records. */
    words?: string[];
    /** The number of right words that earn points. Missing in older records, where every right word earns points. */
    counted?: number;
    /** True when the pupil had already punched all its words on the same date. It then earns nothing. */
    isRepeat?: boolean;
    /** True when the words are too few for one more punch on the same date. The words still count. */
    isPart?: boolean;
  };
  /**
   * The right words of a review that had not earned points on the same date. Missing in older records, where every
   * right word earns points.
   */
  reviewed?: string[];
  /** For a review: the id that the app has given to its test. */
  test?: string;
}
export type Punch = Required<Pick<Effort, 'day'>> & Effort;

/**
 * The efforts by pupil and month, so that a punch writes only one month, and pupils who are away use no memory. Earlier
 * versions stored one list for each pupil, which is now read as one more entry of the pupil's map.
 */
const efforts = keptMaps<string, Effort[]>('plan efforts');

/** All efforts of a pupil, the earliest first. */
export const effortsOf = (pupil: number): readonly Effort[] => [...efforts(pupil).values()].flat();

const isPunch = (effort: Effort): effort is Punch => effort.day !== undefined;
export const punchesOf = (pupil: number) => effortsOf(pupil).filter(isPunch);

/** The words that a pupil has punched on a date. Each word counts once a day, even if it is in several plans. */
export const wordsPunchedOn = (pupil: number, date: string) =>
  new Set(punchesOf(pupil).flatMap(({ at, day }) => (dateOf(at) === date ? (day.words ?? []) : [])));

/**
 * The first punch for a date counts, and then one for every five words, which is the size of the smallest plan that the
 * app offers. So a pupil gains nothing by splitting words into many small plans.
 */
const wordsOfPunch = 5;

export function isPartOfOthers(pupil: number, date: string, words: string[]) {
  const others = punchesOf(pupil).filter(({ day }) => day.date === date);
  const all = new Set([...words, ...others.flatMap(({ day }) => day.words ?? [])]);
  return all.size < wordsOfPunch * others.filter(countsAsPunch).length;
}

export const wordsReviewedOn = (pupil: number, date: string) =>
  new Set(effortsOf(pupil).flatMap(({ at, reviewed }) => (dateOf(at) === date ? (reviewed ?? []) : [])));

export const dateOfEffort = ({ at, day }: Effort) => day?.date ?? dateOf(at);

export function keepEffort(pupil: number, effort: Effort) {
  const month = dateOf(effort.at).slice(0, 7);
  const own = efforts(pupil);
  own.set(month, [...(own.get(month) ?? []), effort]);
}

export const countsAsPunch = ({ day }: Effort) => day !== undefined && !day.isRepeat && !day.isPart;

/** One point for each right word, and ten for a punch. */
export const pointsFor = (effort: Effort) =>
  (effort.day?.counted ?? effort.reviewed?.length ?? effort.right) + (countsAsPunch(effort) ? 10 : 0);
