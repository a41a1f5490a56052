import type { Favourite, Favourites } from '../../contract/records/plan.ts';
import { isMastered, tallies } from '../notebook/notebook.ts';
import { keptMaps } from '../store/index.ts';
import { findWord, type Word } from '../words/index.ts';
import { bothSpellings, recordOf, wordBy } from '../words/record.ts';

/** The time at which each word became a favourite. */
const words = keptMaps<string, number>('favourite words');

export function addFavourite(pupil: number, id: unknown) {
  const word = wordBy(id);
  if (word) words(pupil).set(word.spelling, Date.now());
  return word !== undefined;
}

export const isFavourite = (pupil: number, { spelling }: Word) => words(pupil).has(spelling);

const sentences: Favourites['sentence'][] = [
  'Where there is a will, there is a way.',
  'Practice makes perfect.',
  'Every effort pays off eventually.',
  'Nothing is impossible to a willing heart.',
  'Keep going and never give up.',
].map((content, index) => ({ id: String(1001 + index), content }));

const articles: Favourites['article'][] = [
  'The Power of Persistence',
  'How to Improve English Reading',
  'Daily Habits for English Learners',
  'Tips for English Writing',
  'Learn English in Daily Life',
].map((title, index) => ({ id: String(2001 + index), title }));

/** The ids of the removed sentences and articles. Every pupil begins with the same ones. */
const removed = keptMaps<string, true>('removed favourites');

function favouriteWords(pupil: number, text: string, notMastered: boolean) {
  const tried = tallies(pupil);
  const isOpen = (spelling: string) => !isMastered(tried.get(spelling) ?? { tries: 0, right: 0 });
  return [...words(pupil)]
    .toSorted(([, one], [, other]) => other - one)
    .flatMap(([spelling]) => findWord(spelling) ?? [])
    .filter((word) => bothSpellings(word).toLowerCase().includes(text.trim().toLowerCase()))
    .filter(({ spelling }) => !notMastered || isOpen(spelling))
    .map((word): Favourites['word'] => ({ ...recordOf(word), word: word.spelling }));
}

export function favouritesOf(pupil: number, kind: string, text: string, notMastered: boolean): Favourite[] {
  if (kind === 'word') return favouriteWords(pupil, text, notMastered);
  const list: Favourite[] = kind === 'article' ? articles : sentences;
  return list.filter(({ id }) => !removed(pupil).has(id));
}

export function removeFavourite(pupil: number, kind: unknown, id: unknown) {
  if (kind === 'word') words(pupil).delete(wordBy(id)?.spelling ?? '');
  else if ([...sentences, ...articles].some((one) => one.id === String(id)))
    removed(pupil).set(String(id), true);
}
