import { KeptMap, keptMaps } from '../store/index.ts';

export interface Tally {
  tries: number;
  right: number;
}

/** Where a word was tried: in training, or in a study plan by its id. */
export type Place = 'training' | `plan ${number}`;

type Entry = Partial<Record<Place, Tally>>;

/** One notebook for each pupil: every word that he has tried, by the bank's spelling. */
const notebooks = keptMaps<string, Entry>('notebooks');

/** How many words each pupil has mastered. */
const mastered = new KeptMap<number, number>('mastered words');
export const masteredBy = (pupil: number) => mastered.get(pupil) ?? 0;

/** Four of five answers were right. */
export const isMastered = ({ tries, right }: Tally) => tries > 0 && right >= 0.8 * tries;

function sum(entry: Entry, places = Object.keys(entry) as Place[]): Tally {
  const counted = places.flatMap((place) => entry[place] ?? []);
  const total = (key: keyof Tally) => counted.reduce((soFar, tally) => soFar + tally[key], 0);
  return { tries: total('tries'), right: total('right') };
}

/** Notes an answer that a pupil has given to a question about a word. */
export function note(pupil: number, word: string, place: Place, isRight: boolean) {
  const notebook = notebooks(pupil);
  const before = notebook.get(word) ?? {};
  const { tries, right } = sum(before, [place]);
  const after = { ...before, [place]: { tries: tries + 1, right: right + Number(isRight) } };
  notebook.set(word, after);
  const change = Number(isMastered(sum(after))) - Number(isMastered(sum(before)));
  if (change !== 0) mastered.set(pupil, masteredBy(pupil) + change);
}

/** How often each word was tried, and how often right: in some places, or in all. */
export const tallies = (pupil: number, places?: Place[]): ReadonlyMap<string, Tally> =>
  new Map(
    [...notebooks(pupil)]
      .map(([word, entry]) => [word, sum(entry, places)] as const)
      .filter(([, { tries }]) => tries > 0),
  );
