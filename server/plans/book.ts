import type { BookWord } from '../../contract/records/word.ts';
import { pageOf } from '../http/query.ts';
import { findLibrary, type Fits } from '../library/libraries.ts';
import { tallies, wordBook, type Place } from '../notebook/notebook.ts';
import { shuffled } from '../random.ts';
import { KeptMap } from '../store/index.ts';
import { findWord, type Word } from '../words/index.ts';
import { bothSpellings, recordOf } from '../words/record.ts';

/** A word from the word book, as a day or a review contains it. */
export const fromBook = (word: Word): BookWord => ({
  ...recordOf(word),
  errorWordId: word.spelling,
  isErrorWord: 1,
});

const percent = (part: number, whole: number) => (whole ? Math.round((1000 * part) / whole) / 10 : 0);

interface Filter {
  library?: string;
  /** The id of a plan, or "training". */
  place?: string;
  isMastered?: boolean;
  text?: string;
}

/** The app sends "" or "-1" or nothing for "all". */
const isAll = (choice: string | undefined) => !choice || choice === '-1';

/** `localeCompare` would take ten times as long for the thousands of words in some books. */
const alphabet = new Intl.Collator('en', { sensitivity: 'base' });

/** The words of a pupil's word book, from A to Z. */
export function bookWords(pupil: number, { library, place, isMastered, text = '' }: Filter): Word[] {
  const at = place === 'training' ? place : (`plan ${Number(place)}` satisfies Place);
  const fits: Fits = isAll(library) ? () => true : (findLibrary(library)?.fits ?? (() => false));
  return wordBook(pupil, isAll(place) ? undefined : at)
    .filter((entry) => isMastered === undefined || entry.isMastered === isMastered)
    .flatMap(({ word }) => findWord(word) ?? [])
    .filter((word) => fits(word) && bothSpellings(word).toLowerCase().includes(text.trim().toLowerCase()))
    .toSorted((one, other) => alphabet.compare(one.spelling, other.spelling));
}

/** One page of a word book, and the length of the whole list. */
export function bookPage(pupil: number, filter: Filter, asked: Parameters<typeof pageOf>[1]) {
  const words = bookWords(pupil, filter);
  const list = pageOf(words, asked).map((word): BookWord => ({ ...recordOf(word), word: word.spelling }));
  return { list, total: words.length };
}

/** How many training words a pupil has mastered. */
export function trainingMastery(pupil: number) {
  const words = (isMastered?: boolean) => bookWords(pupil, { place: 'training', isMastered }).length;
  const [all, master] = [words(), words(true)];
  return { all, master, not_master: all - master, master_rate: percent(master, all) };
}

/**
 * Random words that the pupil has not mastered yet. Words without a right answer come first, and the smaller the share
 * of right answers, the sooner a word comes.
 */
export function drawWords(pupil: number, count: number, filter: Filter = {}, fits: Fits = () => true) {
  const tried = tallies(pupil);
  function shareOfRight({ spelling }: Word) {
    const tally = tried.get(spelling); // missing if an old record has another spelling
    return tally ? tally.right / tally.tries : 0;
  }
  return shuffled(bookWords(pupil, { ...filter, isMastered: false }).filter(fits))
    .map((word) => ({ word, place: Math.random() * shareOfRight(word) }))
    .toSorted((one, other) => one.place - other.place)
    .slice(0, count)
    .map(({ word }) => word);
}

/** For each pupil who has turned this on: how many words from the word book are added to each day of a plan. */
export const dailyWords = new KeptMap<number, number>('daily words from the book');
