import type { BookWord } from '../../contract/records/word.ts';
import { pageOf } from '../http/query.ts';
import { findLibrary, type Fits } from '../library/libraries.ts';
import { wordBook, type Place } from '../notebook/notebook.ts';
import { shuffled } from '../random.ts';
import { KeptMap } from '../store/index.ts';
import { findWord, type Word } from '../words/index.ts';
import { bothSpellings, recordOf } from '../words/record.ts';

/** A word that the book puts into a day or a review. */
export const fromBook = (word: Word): BookWord => ({
  ...recordOf(word),
  errorWordId: word.spelling,
  isErrorWord: 1,
});

const percent = (part: number, whole: number) => (whole ? Math.round((1000 * part) / whole) / 10 : 0);

interface Filter {
  library?: string;
  /** A plan's id, or where else the words were tried. */
  place?: string;
  isMastered?: boolean;
  text?: string;
}

/** "All" comes as "", as "-1" or not at all. */
const isAll = (choice: string | undefined) => !choice || choice === '-1';

/** The words of a pupil's book, from A to Z. */
export function bookWords(pupil: number, { library, place, isMastered, text = '' }: Filter): Word[] {
  const at = place === 'training' ? place : (`plan ${Number(place)}` satisfies Place);
  const fits: Fits = isAll(library) ? () => true : (findLibrary(library)?.fits ?? (() => false));
  return wordBook(pupil, isAll(place) ? undefined : at)
    .filter((entry) => isMastered === undefined || entry.isMastered === isMastered)
    .flatMap(({ word }) => findWord(word) ?? [])
    .filter((word) => fits(word) && bothSpellings(word).toLowerCase().includes(text.trim().toLowerCase()))
    .toSorted((one, other) => one.spelling.localeCompare(other.spelling, 'en', { sensitivity: 'base' }));
}

/** One page of a book, and how long the whole list is. */
export function bookPage(pupil: number, filter: Filter, asked: Parameters<typeof pageOf>[1]) {
  const words = bookWords(pupil, filter);
  const list = pageOf(words, asked).map((word): BookWord => ({ ...recordOf(word), word: word.spelling }));
  return { list, total: words.length };
}

/** How far a pupil has come with the words of training. */
export function trainingMastery(pupil: number) {
  const words = (isMastered?: boolean) => bookWords(pupil, { place: 'training', isMastered }).length;
  const [all, master] = [words(), words(true)];
  return { all, master, not_master: all - master, master_rate: percent(master, all) };
}

/** Some words that the pupil has not mastered yet. */
export const drawWords = (pupil: number, count: number, filter: Filter = {}, fits: Fits = () => true) =>
  shuffled(bookWords(pupil, { ...filter, isMastered: false }).filter(fits)).slice(0, count);

/** How many words of the book each day of a plan has besides its own. Nobody has any who has not asked for them. */
export const dailyWords = new KeptMap<number, number>('daily words from the book');
