import { subjects } from '../assessment/subjects.ts';
import { findWord, words } from '../words/index.ts';
import { capital } from '../words/names.ts';
import type { Heard } from './heard.ts';
import { wordsOf } from './language.ts';

/** Words that often start a sentence, with the seconds of silence that are needed before them. */
const beginnings = new Map(
  [
    [0.05, 'i he she it we they there this these my his her our your the then first second third yesterday'],
    [0.25, 'a an in on at after last if when but so what where who how do does can please every some many'],
  ].flatMap(([pause, words]) => wordsOf(String(words)).map((word) => [word, Number(pause)] as const)),
);
/** Words that never end a sentence. */
const unfinished = new Set(
  wordsOf(
    'a an the my his her our your their and but or so of to in on at with for from by is are am was were be very i he she we they has have had can will not if when because that first second third',
  ),
);

/** A sentence that starts with one of these words is a question. */
const questions = /(?<=^|\. )((?:What|Who|Where|Why|How|Do|Does|Did|Can|Is|Are)\b[^.]*)\./g;

/** Words with a capital letter: English, Monday, and the people and places in good answers. */
const names = new Map(
  [
    ...words.map(({ spelling }) => spelling).filter((spelling) => /^[A-Z]/.test(spelling)),
    ...subjects.flatMap(
      ({ answer, more }) => [answer, ...more].join(' ').match(/(?<=[a-z,] )[A-Z][a-z]+/g) ?? [],
    ),
  ]
    .filter((name) => !findWord(name.toLowerCase()))
    .map((name) => [name.toLowerCase(), name]),
);

/** An "I" at the start often comes with a breath and is recognised as "hi". */
const corrected = (heard: Heard[]) =>
  heard[0]?.word === 'hi' && /^(am|have|like|can)$/.test(heard[1]?.word ?? '')
    ? [{ ...heard[0], word: 'i' }, ...heard.slice(1)]
    : heard;

/** Writes recognised words as text, with capitals, and with full stops at the pauses between sentences. */
export const write = (heard: Heard[]) =>
  corrected(heard)
    .map(({ word, pause }, index) => {
      const last = heard[index - 1]?.word;
      const isFirst = !last || (pause >= (beginnings.get(word) ?? Infinity) && !unfinished.has(last));
      const written = names.get(word) ?? word.replace(/^i(?=')/, 'I');
      return isFirst ? `${last ? '.' : ''} ${capital(written)}` : ` ${written}`;
    })
    .join('')
    .trim()
    .replace(/.$/, '$&.')
    .replace(questions, '$1?');
