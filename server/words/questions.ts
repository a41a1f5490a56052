import { readFileSync } from 'node:fs';
import { findWord, words } from './index.ts';
import type { Word } from './word.ts';

/** The answer to a pupil's question about a hidden word. If the bank is not certain, it is "maybe". */
export type Reply = 'yes' | 'no' | 'maybe';

/**
 * Kinds of things. `things` are certainly of this kind ("animal" has "panda"); `perhaps` may be: some people eat frogs.
 */
const kinds = readFileSync(new URL('kinds.txt', import.meta.url), 'utf8')
  .trim()
  .split('\n')
  .slice(1)
  .map((line) => line.split(' | '))
  .map(([kind = '', ...lists]) => {
    const [things, perhaps] = [0, 1].map((place) => new Set(lists[place]?.split(' ')));
    return { kind, things: things!, perhaps: perhaps! };
  });

/** Whether the questions about kinds help to find this word. */
export const isThing = ({ spelling }: Word) => kinds.some(({ things }) => things.has(spelling));

/** Whether the first word is a kind of thing and the second belongs to it, such as "bird" and "duck". */
export const isOneOf = (kind: Word, { spelling }: Word) =>
  kinds.some((one) => one.kind === kind.spelling && one.things.has(spelling));

const a = (thing: string) => `${/^[aeiou]/.test(thing) ? 'an' : 'a'} ${thing}`;

/** The questions for kinds where "is it a …" is not enough. */
const waysToAsk: Record<string, string[]> = {
  'body part': ['is it a body part', 'is it a part of the body'],
  food: ['is it food', 'can you eat it', 'can i eat it'],
  drink: ['is it a drink', 'can you drink it', 'can i drink it'],
  clothing: ['is it clothing', 'is it clothes', 'can you wear it', 'can i wear it'],
  colour: ['is it a color'],
  furniture: ['is it furniture', 'is it a piece of furniture'],
  instrument: ['is it an instrument', 'is it a musical instrument'],
};

const numbers = ['three', 'four', 'five', 'six', 'seven', 'eight', 'nine', 'ten', 'eleven', 'twelve'];

interface Question {
  ask: string[];
  answer: (word: Word) => Reply;
}

const yesOrNo = (isTrue: boolean): Reply => (isTrue ? 'yes' : 'no');

const table: Question[] = [
  ...kinds.map(({ kind, things, perhaps }) => ({
    ask: waysToAsk[kind] ?? [`is it ${a(kind)}`],
    answer: ({ spelling }: Word) => (perhaps.has(spelling) ? 'maybe' : yesOrNo(things.has(spelling))),
  })),
  ...(['noun', 'verb', 'adjective', 'adverb'] as const).map((part) => ({
    ask: [`is it ${a(part)}`],
    answer: ({ partOfSpeech }: Word) => yesOrNo(partOfSpeech === part),
  })),
  ...numbers.map((number, index) => ({
    ask: [`does it have ${number} letters`],
    answer: ({ spelling }: Word) => yesOrNo(spelling.length === index + 3),
  })),
];

/** All questions that have a certain answer. */
export const questions = table.flatMap(({ ask }) => ask);

/** Guesses of common things. More guesses would make speech recognition less reliable. */
export const guesses = words
  .filter((word) => word.level <= 3 && isThing(word))
  .map(({ spelling }) => `is it ${a(spelling)}`);

/**
 * Other likely questions. The bank has no answer to them, but speech recognition needs them, so that it does not
 * confuse them with the questions above.
 */
export const others = words
  .filter(({ partOfSpeech, level }) => partOfSpeech === 'adjective' && level <= 3)
  .map(({ spelling }) => `is it ${spelling}`);

const small = new Set(
  'is it this that a an the can could you i we your does do has have of part piece'.split(' '),
);

/** The important words of a question: "can I eat it" and "can you eat it" have the same ones. */
const gistOf = (question: string) =>
  (question.toLowerCase().match(/[a-z]+/g) ?? [])
    .filter((word) => !small.has(word))
    .map((word) => word.replace(/(?<=..[^s])s$/, ''))
    .join(' ');

const byGist = new Map(table.flatMap((row) => row.ask.map((ask) => [gistOf(ask), row] as const)));

/** Whether two words fit the same clues: the length, the first letter and the last letter. */
const fitsClues = (one: string, other: string) =>
  one.length === other.length && one[0] === other[0] && one.at(-1) === other.at(-1);

function answerTo(question: string, word: Word): Reply {
  const gist = gistOf(question);
  const asked = byGist.get(gist);
  if (asked) return asked.answer(word);
  // A word that fits the clues is a wrong guess. Any other word was probably misheard.
  return findWord(gist) && fitsClues(gist, word.spelling) ? 'no' : 'maybe';
}

/**
 * Speech recognition may return two possible questions: "is it a bird or is it a bridge". A wrong "no" would mislead
 * the pupil most, so "no" needs to be the answer to both.
 */
export function answerAbout(word: Word, question: string): Reply {
  const asked = question.split(' or ');
  if (asked.some((one) => gistOf(one) === gistOf(word.spelling))) return 'yes';
  const replies = asked.map((one) => answerTo(one, word));
  if (replies.every((reply) => reply === 'no')) return 'no';
  return replies.includes('yes') && !replies.includes('no') ? 'yes' : 'maybe';
}
