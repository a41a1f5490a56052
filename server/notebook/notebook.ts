import { KeptMap, keptMaps, moveRecords, recordsBelow } from '../store/index.ts';

export interface Tally {
  tries: number;
  right: number;
}

/** Where a word was tried: in training, in the vocabulary course, in a game, in a study plan by its id, or in a review. */
export type Place = 'training' | 'course' | 'game' | 'review' | `plan ${number}`;

export type Entry = Partial<Record<Place, Tally>>;

/** One notebook for each pupil: every word that he has tried, by the bank's spelling. */
const notebooks = keptMaps<string, Entry>('notebooks');

/** How many words of the training each pupil has mastered: reports compare a pupil with all others. */
const mastered = new KeptMap<number, number>('mastered training words');
export const masteredBy = (pupil: number) => mastered.get(pupil) ?? 0;

/** Four of five answers were right. */
export const isMastered = ({ tries, right }: Tally) => tries > 0 && right >= 0.8 * tries;

function sum(entry: Entry, places = Object.keys(entry) as Place[]): Tally {
  const counted = places.flatMap((place) => entry[place] ?? []);
  const total = (key: keyof Tally) => counted.reduce((soFar, tally) => soFar + tally[key], 0);
  return { tries: total('tries'), right: total('right') };
}

/** A word of the training is mastered by all its answers, wherever they were given. */
const isMasteredTraining = (entry: Entry) => entry.training !== undefined && isMastered(sum(entry));

/** Earlier versions counted all mastered words of a pupil. */
await moveRecords<number, number>('mastered words', (pupil) => {
  const own = [...recordsBelow<Entry>(['notebooks', pupil])];
  mastered.set(pupil, own.filter(([, entry]) => isMasteredTraining(entry)).length);
});

/** Notes an answer that a pupil has given to a question about a word. */
export function note(pupil: number, word: string, place: Place, isRight: boolean) {
  const notebook = notebooks(pupil);
  const before = notebook.get(word) ?? {};
  const { tries, right } = sum(before, [place]);
  const after = { ...before, [place]: { tries: tries + 1, right: right + Number(isRight) } };
  notebook.set(word, after);
  const change = Number(isMasteredTraining(after)) - Number(isMasteredTraining(before));
  if (change !== 0) mastered.set(pupil, masteredBy(pupil) + change);
}

/** How often each word was tried, and how often right: in some places, or in all. */
export const tallies = (pupil: number, places?: Place[]): ReadonlyMap<string, Tally> =>
  new Map(
    [...notebooks(pupil)]
      .map(([word, entry]) => [word, sum(entry, places)] as const)
      .filter(([, { tries }]) => tries > 0),
  );

export function hasMastered(pupil: number, word: string) {
  const entry = notebooks(pupil).get(word);
  return entry !== undefined && isMastered(sum(entry));
}

/** The words that a pupil has mastered, of those that he has tried at certain places. */
export function masteredWords(pupil: number, isWanted: (entry: Entry) => boolean) {
  const words: string[] = [];
  for (const [word, entry] of notebooks(pupil))
    if (isWanted(entry) && isMastered(sum(entry))) words.push(word);
  return words;
}

/** Words that a pupil has taken out of his book, with how often he had tried them by then. */
const takenOut = keptMaps<string, number>('words taken out');

/** Takes a word out of the book. It counts as before, and returns when it is tried again. */
export const takeOut = (pupil: number, word: string) =>
  void takenOut(pupil).set(word, tallies(pupil).get(word)?.tries ?? 0);

type Opening = (pupil: number) => void;
const openings: Opening[] = [];

/** Does something each time before a pupil's book is read. */
export const beforeReading = (act: Opening) => void openings.push(act);

/** The words in a pupil's book, and whether he has mastered them: all, or those that he has tried at one place. */
export function wordBook(pupil: number, place?: Place) {
  for (const act of openings) act(pupil);
  const all = tallies(pupil);
  const out = takenOut(pupil);
  return [...(place ? tallies(pupil, [place]) : all).keys()]
    .filter((word) => out.get(word) !== all.get(word)!.tries)
    .map((word) => ({ word, isMastered: isMastered(all.get(word)!) }));
}
