import { dateOf } from '../dates.ts';
import { keptMaps } from '../store/index.ts';

/** A day of a plan that was punched, or a review. Points, badges, cards and the ladder all follow from these. */
export interface Effort {
  at: number;
  right: number;
  wrong: number;
  /** How many more words the pupil has mastered by it; below 0 where he has forgotten some. Older records have none. */
  mastered?: number;
  /** Missing for a review. */
  day?: {
    id: string;
    plan: string;
    date: string;
    isMadeUp: boolean;
    /** Older records have none. */
    words?: string[];
    /** Of the right words, those that earn something. Older records have none, and every right word counts. */
    counted?: number;
    /** None of its words was new on this day: it earns nothing. */
    isRepeat?: boolean;
    /** It brings too little to count as a punch of its own beside the day's others; only its words do. */
    isPart?: boolean;
  };
  /** The right words of a review that had not earned anything on the same day. In older records all right ones do. */
  reviewed?: string[];
  /** The test that a review was, by the name that the app gave it. */
  test?: string;
}
export type Punch = Required<Pick<Effort, 'day'>> & Effort;

/**
 * By pupil and month, so that a punch writes little and a pupil who is away takes no memory. Earlier versions kept one
 * list for each pupil, which lies where his first month is looked for.
 */
const efforts = keptMaps<string, Effort[]>('plan efforts');

/** The earliest first. */
export const effortsOf = (pupil: number): readonly Effort[] => [...efforts(pupil).values()].flat();

const isPunch = (effort: Effort): effort is Punch => effort.day !== undefined;
export const punchesOf = (pupil: number) => effortsOf(pupil).filter(isPunch);

/** Words count once a day, in however many plans they are. */
export const wordsPunchedOn = (pupil: number, date: string) =>
  new Set(punchesOf(pupil).flatMap(({ at, day }) => (dateOf(at) === date ? (day.words ?? []) : [])));

/**
 * Of the punches for one day, the first counts, and then one for every five words: that is the smallest plan that the
 * wheel offers. Whoever cuts his words into a hundred plans gains nothing.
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

/** One for each word, and ten for a day's punch. */
export const pointsFor = (effort: Effort) =>
  (effort.day?.counted ?? effort.reviewed?.length ?? effort.right) + (countsAsPunch(effort) ? 10 : 0);
