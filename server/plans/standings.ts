import { dateOf } from '../dates.ts';
import { keptRecord, keptTables, recordsBelow } from '../store/index.ts';
import { boardsOf, isWithin, periodsWith, type Period } from './boards.ts';
import { countsAsPunch, dateOfEffort, effortsOf, keepEffort, type Effort } from './efforts.ts';

/** What somebody has done in a period. */
export interface Standing {
  punches: number;
  mastered: number;
  /** On how many days he has punched. */
  days: number;
}

/** What somebody has done at once. */
export interface Deed {
  date: string;
  punches: number;
  mastered: number;
}

export function standingOf(deeds: Deed[]): Standing {
  const sum = (key: 'punches' | 'mastered') => deeds.reduce((total, deed) => total + deed[key], 0);
  return {
    punches: sum('punches'),
    mastered: Math.max(0, sum('mastered')),
    days: new Set(deeds.flatMap(({ date, punches }) => (punches ? date : []))).size,
  };
}

const deedOf = (effort: Effort): Deed => ({
  date: dateOfEffort(effort),
  punches: countsAsPunch(effort) ? 1 : 0,
  mastered: effort.mastered ?? 0,
});

export const standingIn = (pupil: number, period: Period) =>
  standingOf(
    effortsOf(pupil)
      .map(deedOf)
      .filter(({ date }) => isWithin(period, date)),
  );

/** Of everybody who has done something, by period: a ladder must not go through all that they have ever done. */
const standings = keptTables<Standing>('ladders');
export const standingsIn = ({ from, to }: Period) => standings(`${from} ${to}`);

export function addEffort(pupil: number, effort: Effort) {
  keepEffort(pupil, effort);
  for (const period of periodsWith(dateOfEffort(effort)))
    standingsIn(period).set(pupil, standingIn(pupil, period));
}

/** Earlier versions counted at each look. What they have kept is counted once, for the ladders that can be seen. */
const ladder = keptRecord('ladder sums', { isCounted: false });
if (!ladder.isCounted) {
  const boards = [...periodsWith(dateOf(Date.now())).slice(0, 1), ...boardsOf('1'), ...boardsOf('0')];
  for (const [pupil, efforts] of recordsBelow<Effort[]>(['plan efforts'])) {
    if (typeof pupil !== 'number') continue; // a month: these came later
    const deeds = efforts.map(deedOf);
    for (const board of boards) {
      const own = deeds.filter(({ date }) => isWithin(board, date));
      if (own.length > 0) standingsIn(board).set(pupil, standingOf(own));
    }
  }
  ladder.isCounted = true;
}
