import { KeptMap } from '../store/index.ts';

/** A day of a plan that was punched, or a review. Points, badges, cards and the ladder all follow from these. */
export interface Effort {
  at: number;
  right: number;
  wrong: number;
  /** How many more words the pupil has mastered by it; below 0 where he has forgotten some. Older records have none. */
  mastered?: number;
  /** Missing for a review. */
  day?: { id: string; plan: string; date: string; isMadeUp: boolean };
}
export type Punch = Required<Effort>;

const efforts = new KeptMap<number, Effort[]>('plan efforts');

/** The earliest first. */
export const effortsOf = (pupil: number): readonly Effort[] => efforts.get(pupil) ?? [];

const isPunch = (effort: Effort): effort is Punch => effort.day !== undefined;
export const punchesOf = (pupil: number) => effortsOf(pupil).filter(isPunch);

export const everybody = () => [...efforts.keys()];

export const addEffort = (pupil: number, effort: Effort) =>
  void efforts.set(pupil, [...effortsOf(pupil), effort]);

/** One for each word, and ten for a day's punch. */
export const pointsFor = ({ right, day }: Effort) => right + (day ? 10 : 0);
