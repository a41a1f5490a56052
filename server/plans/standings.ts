import { dateOf } from '../dates.ts';
import { hasMastered, masteredWords, note, type Entry, type Place } from '../notebook/notebook.ts';
import { KeptMap, keptMaps, keptRecord, keptTables, recordsBelow } from '../store/index.ts';
import { boardsOf, isWithin, periodsWith, type Period } from './boards.ts';
import { countsAsPunch, dateOfEffort, effortsOf, keepEffort, type Effort } from './efforts.ts';

/** A pupil's totals within a period. */
export interface Standing {
  punches: number;
  mastered: number;
  /** The number of days with a punch. */
  days: number;
}

/** The part of one effort that ladders count. */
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

/** The totals of all active pupils by period, so that a ladder need not read all their efforts. */
const standings = keptTables<Standing>('ladders');
export const standingsIn = ({ from, to }: Period) => standings(`${from} ${to}`);

export function addEffort(pupil: number, effort: Effort) {
  keepEffort(pupil, effort);
  for (const period of periodsWith(dateOfEffort(effort)))
    standingsIn(period).set(pupil, standingIn(pupil, period));
}

type Answer = [word: string, isRight: boolean];

/** For each pupil, the words that ladders count as mastered, so that a word that is forgotten elsewhere counts once. */
const counted = keptMaps<string, true>('words on ladders');

/** The pupils whose earlier words are already in `counted`. Earlier versions stored only sums, without the words. */
const known = new KeptMap<number, true>('pupils on ladders');
const isStudied = (entry: Entry) =>
  Object.keys(entry).some((place) => place === 'review' || place.startsWith('plan '));

function wordsOnLadders(pupil: number) {
  const own = counted(pupil);
  if (!known.has(pupil)) {
    for (const word of masteredWords(pupil, isStudied)) own.set(word, true);
    known.set(pupil, true);
  }
  return own;
}

/**
 * Stores an answer and returns the change in the number of mastered words. A right answer can only add the word, and a
 * wrong one can only remove it.
 */
function noteAnswer(pupil: number, place: Place, [word, isRight]: Answer) {
  const own = wordsOnLadders(pupil);
  note(pupil, word, place, isRight);
  if (isRight !== hasMastered(pupil, word) || isRight === own.has(word)) return 0;
  if (isRight) own.set(word, true);
  else own.delete(word);
  return isRight ? 1 : -1;
}

/** Stores the answers of a plan's day or a review. Returns the change in the number of mastered words on ladders. */
export const noteAnswers = (pupil: number, place: Place, answers: Answer[]) =>
  answers.reduce((sum, answer) => sum + noteAnswer(pupil, place, answer), 0);

/** Earlier versions had no stored totals. This calculates them once, for the ladders that the app still shows. */
const ladder = keptRecord('ladder sums', { isCounted: false });
if (!ladder.isCounted) {
  const boards = [...periodsWith(dateOf(Date.now())).slice(0, 1), ...boardsOf('1'), ...boardsOf('0')];
  for (const [pupil, efforts] of recordsBelow<Effort[]>(['plan efforts'])) {
    if (typeof pupil !== 'number') continue; // a text key is a month, which only later versions have
    const deeds = efforts.map(deedOf);
    for (const board of boards) {
      const own = deeds.filter(({ date }) => isWithin(board, date));
      if (own.length > 0) standingsIn(board).set(pupil, standingOf(own));
    }
  }
  ladder.isCounted = true;
}
