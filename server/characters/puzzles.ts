import { dealer, shuffled } from '../random.ts';
import { soundWords, splitCharacters, type Entry, type SplitCharacter } from './tables.ts';

/** The question of one round in a character game. */
export interface Puzzle {
  entry: Entry;
  /** The right tiles in order: one half of the character, or both characters of the word. */
  answer: string;
  /** The given half as "left,right", and the whole character. */
  question?: string;
  whole?: string;
  tiles: string[];
  /** Near misses: answers with one wrong tile. */
  slips: string[];
}

const tileCount = 8;
/** The number of wrong tiles that form another character with the given half. Only the definition rules them out. */
const mostLookalikes = 3;
const highestLevel = 4;

const dealFresh = dealer<Entry>();

function deal<One extends Entry>(entries: readonly One[], levels: readonly number[], count: number) {
  const wanted = levels.map((level) => Math.min(level, highestLevel));
  return dealFresh(
    entries.filter(({ level }) => wanted.includes(level)),
    count,
  );
}

type Part = 'radical' | 'component';

const placeOf = ({ radical }: SplitCharacter, part: Part) => (part === 'radical' ? radical : 1 - radical);

/** Shows one half of the character. The wrong tiles are halves from the same side of other characters. */
export function halfPuzzle(character: SplitCharacter, asked: Part): Puzzle {
  const place = placeOf(character, asked);
  const [answer, shown] = [character.halves[place]!, character.halves[1 - place]!];

  const distance = ({ level }: SplitCharacter) => Math.abs(level - character.level);
  const others = shuffled(splitCharacters)
    .filter((other) => placeOf(other, asked) === place)
    .filter(({ halves }) => halves[place] !== answer && !character.alsoFit.includes(halves[place]!))
    .toSorted((one, two) => distance(one) - distance(two));
  const lookalikes = others.filter(({ halves }) => halves[1 - place] === shown).slice(0, mostLookalikes);
  const halves = new Set([...lookalikes, ...others].map((other) => other.halves[place]!));
  const wrong = [...halves].slice(0, tileCount - 1);
  return {
    entry: character,
    answer,
    question: place === 1 ? `${shown},` : `,${shown}`,
    whole: character.text,
    tiles: shuffled([answer, ...wrong]),
    slips: wrong.slice(0, mostLookalikes),
  };
}

export const dealHalves = (asked: Part, levels: readonly number[], count: number) =>
  deal(splitCharacters, levels, count).map((character) => halfPuzzle(character, asked));

/** The wrong tiles are characters that sound like those of the word. */
export const dealWords = (levels: readonly number[], count: number): Puzzle[] =>
  deal(soundWords, levels, count).map((word) => ({
    entry: word,
    answer: word.text,
    tiles: shuffled([...word.text, ...word.soundAlike.join('')]),
    slips: word.soundAlike.flatMap((others, place) =>
      [...others].map((other) => word.text.replace(word.text[place]!, other)),
    ),
  }));
