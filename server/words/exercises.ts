import type { DrillKind, DrillOption } from '../../contract/records/training.ts';
import { shuffled } from '../random.ts';
import { findWord, words, type Word } from './index.ts';
import { areAlike, meansTheSame } from './meanings.ts';

const soundTheSame = (one: Word, other: Word) =>
  one.phonetics === other.phonetics || one.soundsLike === other.spelling || other.soundsLike === one.spelling;

const areOfOneKind = (one: Word, other: Word) =>
  one.partOfSpeech === other.partOfSpeech && one.level >= other.level - 1;

/**
 * Four options in random order: the word and three wrong ones that a pupil of this level may know. The wrong ones are
 * similar to the word if possible, by default in their part of speech and level. No two options mean or sound the same.
 */
export function choicesFor(word: Word, areClose = areOfOneKind): Word[] {
  const others = words.filter((one) => one.level <= word.level + 1);
  const close = others.filter((one) => areClose(one, word));
  const chosen = [word];
  for (const one of [...shuffled(close, 20), ...shuffled(others, 20)]) {
    if (chosen.length === 4) break;
    if (!chosen.some((other) => areAlike(one, other) || soundTheSame(one, other))) chosen.push(one);
  }
  return shuffled(chosen);
}

export const optionsFor = (word: Word): DrillOption[] =>
  choicesFor(word).map(({ spelling }, index) => ({ option: 'ABCD'[index]!, value: spelling }));

/** Hides about a third of the letters. The first letter stays visible, unless it is the only one. */
export function withBlanks(spelling: string) {
  const letters = [...spelling.matchAll(/[a-z]/gi)].map(({ index }) => index);
  const hidden = new Set(
    shuffled(letters.length > 1 ? letters.slice(1) : letters).slice(0, Math.ceil(letters.length / 3)),
  );
  return {
    question: [...spelling].map((letter, index) => (hidden.has(index) ? '_' : letter)).join(''),
    answer: [...spelling].filter((_, index) => hidden.has(index)).join(''),
  };
}

/** The pupil's keyboard has no spaces, hyphens or capitals, so they are ignored. */
const lettersOf = (text: string) => text.toLowerCase().replace(/[^a-z_]/g, '');

function fill(blanks: string, text: string) {
  const letters = [...lettersOf(text)];
  return blanks.replaceAll('_', () => letters.shift() ?? '_') + letters.join('');
}

const spellingsOf = ({ spelling, otherSpelling }: Word) => [spelling, otherSpelling ?? spelling];

interface Asked {
  kind: DrillKind;
  /** The spelling of the word that the question is about. */
  word: string;
  question: string;
  answer: string;
}

/** If the question shows only the Chinese, every word with the same meaning is right. */
export function isRight({ kind, word: spelling, question, answer }: Asked, given: string) {
  const word = findWord(spelling);
  const hasBlanks = kind === 'fill_word';
  const goesByChinese = hasBlanks || kind === 'spelling_word';
  const fitting = word && goesByChinese ? words.filter((other) => meansTheSame(word, other)) : [];
  const written = (text: string) => lettersOf(hasBlanks ? fill(question, text) : text);
  return [
    written(answer),
    ...[...fitting, ...(word ? [word] : [])].flatMap(spellingsOf).map(lettersOf),
  ].includes(written(given));
}
