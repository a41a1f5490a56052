import { shuffled } from '../random.ts';
import { soundWords, splitCharacters, type Entry, type SplitCharacter } from './tables.ts';

/** What is asked for in one round of a character game. */
export interface Puzzle {
  entry: Entry;
  /** What has to be picked, in this order: one half of the character, or both characters of the word. */
  answer: string;
  /** The half that is shown, "left,right". */
  question?: string;
  tiles: string[];
}

const tileCount = 8;
/** So many wrong tiles make another character with the half that is shown: the definition tells them apart. */
const mostLookalikes = 3;
const highestLevel = 4;

/** In the order in which they were dealt. */
const dealt = new Set<Entry>();

/** Entries of the school levels, in random order. Those come first that nobody has had for the longest time. */
function deal<One extends Entry>(entries: readonly One[], levels: readonly number[], count: number): One[] {
  const wanted = levels.map((level) => Math.min(level, highestLevel));
  const fitting = shuffled(entries.filter(({ level }) => wanted.includes(level)));
  const lastDealt = [...dealt];
  const chosen = fitting
    .toSorted((one, two) => lastDealt.indexOf(one) - lastDealt.indexOf(two))
    .slice(0, count);
  for (const entry of chosen) {
    dealt.delete(entry);
    dealt.add(entry);
  }
  return chosen;
}

/** One half of the character is shown, and the other one lies among others that stand in its place elsewhere. */
export function halfPuzzle(character: SplitCharacter, asked: 'radical' | 'component'): Puzzle {
  const halfOf = ({ halves, radical }: SplitCharacter) =>
    halves[asked === 'radical' ? radical : 1 - radical]!;
  const answer = halfOf(character);
  const place = asked === 'radical' ? character.radical : 1 - character.radical;
  const shown = character.halves[1 - place]!;

  const others = shuffled(splitCharacters).filter(
    (other) => halfOf(other) !== answer && !character.alsoFit.includes(halfOf(other)),
  );
  const lookalikes = others.filter(({ halves }) => halves[1 - place] === shown).slice(0, mostLookalikes);
  const ofLevel = others.filter(({ level }) => level === character.level);
  const wrong = [...new Set([...lookalikes, ...ofLevel].map(halfOf))].slice(0, tileCount - 1);
  return {
    entry: character,
    answer,
    question: place === 1 ? `${shown},` : `,${shown}`,
    tiles: shuffled([answer, ...wrong]),
  };
}

export const dealHalves = (asked: 'radical' | 'component', levels: readonly number[], count: number) =>
  deal(splitCharacters, levels, count).map((character) => halfPuzzle(character, asked));

/** The characters of a word lie among others that sound like them. */
export const dealWords = (levels: readonly number[], count: number): Puzzle[] =>
  deal(soundWords, levels, count).map((word) => ({
    entry: word,
    answer: word.text,
    tiles: shuffled([...word.text, ...word.soundAlike.join('')]),
  }));
