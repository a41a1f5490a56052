import { KeptMap, keptMaps, moveRecords, recordsBelow } from '../store/index.ts';

export interface Tally {
  tries: number;
  right: number;
}

/** Where the pupil met a word. A study plan is identified by its id. */
export type Place = 'training' | 'course' | 'game' | 'review' | `plan ${number}`;

export type Entry = Partial<Record<Place, Tally>>;

/** One notebook for each pupil: all words that the pupil has tried, by the bank's spelling. */
const notebooks = keptMaps<string, Entry>('notebooks');

/** The number of training words that each pupil has mastered, because reports compare a pupil with all others. */
const mastered = new KeptMap<number, number>('mastered training words');
export const masteredBy = (pupil: number) => mastered.get(pupil) ?? 0;

/** At least four of five answers were right. */
export const isMastered = ({ tries, right }: Tally) => tries > 0 && right >= 0.8 * tries;

function sum(entry: Entry, places = Object.keys(entry) as Place[]): Tally {
  const counted = places.flatMap((place) => entry[place] ?? []);
  const total = (key: keyof Tally) => counted.reduce((soFar, tally) => soFar + tally[key], 0);
  return { tries: total('tries'), right: total('right') };
}

/** Whether a training word is mastered. This counts the answers from all places. */
const isMasteredTraining = (entry: Entry) => entry.training !== undefined && isMastered(sum(entry));

/** Earlier versions stored the number of all mastered words, not only of those from training. */
await moveRecords<number, number>('mastered words', (pupil) => {
  const own = [...recordsBelow<Entry>(['notebooks', pupil])];
  mastered.set(pupil, own.filter(([, entry]) => isMasteredTraining(entry)).length);
});

/** Counts a pupil's answer to a question about a word. */
export function note(pupil: number, word: string, place: Place, isRight: boolean) {
  const notebook = notebooks(pupil);
  const before = notebook.get(word) ?? {};
  const { tries, right } = sum(before, [place]);
  const after = { ...before, [place]: { tries: tries + 1, right: right + Number(isRight) } };
  notebook.set(word, after);
  const change = Number(isMasteredTraining(after)) - Number(isMasteredTraining(before));
  if (change !== 0) mastered.set(pupil, masteredBy(pupil) + change);
}

/** The number of tries and of right answers for each word, in some places or in all. */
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

/** The mastered words among those whose entry `isWanted` accepts. */
export function masteredWords(pupil: number, isWanted: (entry: Entry) => boolean) {
  const words: string[] = [];
  for (const [word, entry] of notebooks(pupil))
    if (isWanted(entry) && isMastered(sum(entry))) words.push(word);
  return words;
}

/** The words that a pupil has taken out of the word book, with the number of tries at that time. */
const takenOut = keptMaps<string, number>('words taken out');

/** Takes a word out of the word book. Its answers still count, and the word returns with the next try. */
export const takeOut = (pupil: number, word: string) =>
  void takenOut(pupil).set(word, tallies(pupil).get(word)?.tries ?? 0);

type Opening = (pupil: number) => void;
const openings: Opening[] = [];

/** Registers a function that runs each time before a pupil's word book is read. */
export const beforeReading = (act: Opening) => void openings.push(act);

/** The words in a pupil's word book, and whether each is mastered: all words, or those from one place. */
export function wordBook(pupil: number, place?: Place) {
  for (const act of openings) act(pupil);
  const all = tallies(pupil);
  const out = takenOut(pupil);
  return [...(place ? tallies(pupil, [place]) : all).keys()]
    .filter((word) => out.get(word) !== all.get(word)!.tries)
    .map((word) => ({ word, isMastered: isMastered(all.get(word)!) }));
}
