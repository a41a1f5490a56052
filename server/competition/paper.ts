import type { WordSource } from '../games/sources.ts';
import type { Fits } from '../library/libraries.ts';
import { oneOf } from '../random.ts';
import { settings } from '../settings.ts';
import { wordClip } from '../voice/index.ts';
import type { Word } from '../words/index.ts';
import { isKnown, kinds, type Alias, type Question } from './kinds/index.ts';

/** One game, the same for all its players. */
export interface GamePaper {
  alias: Alias;
  /** Seconds for the whole game, or for each question. */
  seconds: number;
  /** The common theme of its words. */
  theme?: string;
  questions: Question[];
}

interface Kept<Game> {
  games: Game[];
  unknown?: Game[];
}

/** Hides stored games whose kind this build does not know, and keeps them stored: another version may know them. */
export function knownGames<Game extends GamePaper, Record extends Kept<Game>>(
  kept: Record & Kept<Game>,
): Record {
  const all = [...kept.games, ...(kept.unknown ?? [])];
  if (all.every(isKnown) && !kept.unknown) return kept;
  return { ...kept, games: all.filter(isKnown), unknown: all.filter((game) => !isKnown(game)) };
}

export interface GamePlan {
  alias: Alias;
  count: number;
  seconds: number;
}

function firstOf(words: Word[], count: number, fits: (word: Word) => boolean) {
  const found: Word[] = [];
  for (const word of words) {
    if (found.length === count) break;
    if (fits(word)) found.push(word);
  }
  return found;
}

/** The player's own words come first. A common theme is chosen only if it leaves out none of them. */
function chooseWords(words: Word[], isOwn: Fits, { alias, count }: GamePlan) {
  const { fits, theme, isOneGrid } = kinds[alias];
  if (!theme) return { asked: firstOf(words, isOneGrid ? 1 : count, fits) };
  const fitting = words.filter(fits);
  const own = fitting.filter(isOwn);
  const has = (list: Word[], name: string, least: number) =>
    list.filter((word) => theme(word) === name).length >= least;
  const themes = [...new Set(own.map(theme))].filter(
    (name) => name && has(own, name, Math.min(count, own.length)) && has(fitting, name, count),
  );
  const chosen = themes.length > 0 ? oneOf(themes) : undefined;
  return { asked: firstOf(fitting, count, (word) => !chosen || theme(word) === chosen), theme: chosen };
}

/**
 * Creates the clips of all words in advance, so that players need not wait for them. This is useless at high game
 * speeds, where the clips are not played to the end.
 */
export function recordWords(papers: GamePaper[]) {
  if (settings.gameSpeed > 2) return;
  for (const { word } of papers.flatMap(({ questions }) => questions))
    void wordClip(`${word}.mp3`, 'visitor').catch(() => undefined); // the players' requests will try again
}

/** Makes the questions of a match, without repeated words. */
export function setPaper(source: Pick<WordSource, 'pick' | 'isOwn'>, plans: GamePlan[]): GamePaper[] {
  let left = source.pick(Infinity);
  return plans.map((plan) => {
    const { asked, theme } = chooseWords(left, source.isOwn, plan);
    left = left.filter((word) => !asked.includes(word));
    const { alias, seconds } = plan;
    return { alias, seconds, theme, questions: asked.map((word) => kinds[alias].ask(word, theme)) };
  });
}
