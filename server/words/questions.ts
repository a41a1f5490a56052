import { readFileSync } from 'node:fs';
import { findWord, words } from './index.ts';
import type { Word } from './word.ts';

/** What pupils can find out about a hidden word by asking. What the bank does not know for certain is "maybe". */
export type Reply = 'yes' | 'no' | 'maybe';

/** Kinds of things, the words that are one ("animal" has "panda"), and those that may be one: some eat frogs. */
const kinds = readFileSync(new URL('kinds.txt', import.meta.url), 'utf8')
  .trim()
  .split('\n')
  .slice(1)
  .map((line) => line.split(' | '))
  .map(([kind = '', ...lists]) => {
    const [things, perhaps] = [0, 1].map((place) => new Set(lists[place]?.split(' ')));
    return { kind, things: things!, perhaps: perhaps! };
  });

/** A thing of some kind: the questions below lead closer to it. */
export const isThing = ({ spelling }: Word) => kinds.some(({ things }) => things.has(spelling));

/** Whether one is a kind of things and the other is such a thing: bird and duck. */
export const isOneOf = (kind: Word, { spelling }: Word) =>
  kinds.some((one) => one.kind === kind.spelling && one.things.has(spelling));

const a = (thing: string) => `${/^[aeiou]/.test(thing) ? 'an' : 'a'} ${thing}`;

/** How pupils ask for a kind, where "is it a …" is not enough. */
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

/** Every sentence that is understood here. */
export const questions = table.flatMap(({ ask }) => ask);

/** Whether it is this or that common thing. More of them would only make it harder to tell one from another. */
export const guesses = words
  .filter((word) => word.level <= 3 && isThing(word))
  .map(({ spelling }) => `is it ${a(spelling)}`);

/** What else pupils ask. Nobody here knows the answer, but whoever listens must not take it for a question above. */
export const others = words
  .filter(({ partOfSpeech, level }) => partOfSpeech === 'adjective' && level <= 3)
  .map(({ spelling }) => `is it ${spelling}`);

const small = new Set(
  'is it this that a an the can could you i we your does do has have of part piece'.split(' '),
);

/** What a question is about: "can I eat it" and "can you eat it" are the same. */
const gistOf = (question: string) =>
  (question.toLowerCase().match(/[a-z]+/g) ?? [])
    .filter((word) => !small.has(word))
    .map((word) => word.replace(/(?<=..[^s])s$/, ''))
    .join(' ');

const byGist = new Map(table.flatMap((row) => row.ask.map((ask) => [gistOf(ask), row] as const)));

/** Whether players who know the length of a word and its first and last letter can take one for the other. */
const fitsClues = (one: string, other: string) =>
  one.length === other.length && one[0] === other[0] && one.at(-1) === other.at(-1);

function answerTo(question: string, word: Word): Reply {
  const gist = gistOf(question);
  const asked = byGist.get(gist);
  if (asked) return asked.answer(word);
  // Another word that fits the clues is a wrong guess. One that does not was hardly meant.
  return findWord(gist) && fitsClues(gist, word.spelling) ? 'no' : 'maybe';
}

/**
 * Whoever listens is not always sure what he has heard, and says "is it a bird or is it a bridge". A wrong "no" would
 * mislead a pupil most, so all of it has to be wrong for that.
 */
export function answerAbout(word: Word, question: string): Reply {
  const asked = question.split(' or ');
  if (asked.some((one) => gistOf(one) === gistOf(word.spelling))) return 'yes';
  const replies = asked.map((one) => answerTo(one, word));
  if (replies.every((reply) => reply === 'no')) return 'no';
  return replies.includes('yes') && !replies.includes('no') ? 'yes' : 'maybe';
}
