import { createHash } from 'node:crypto';
import type { Subject } from '../assessment/subjects.ts';
import type { Heard } from './heard.ts';
import { findWord, words } from '../words/index.ts';
import { capital } from '../words/names.ts';
import { listen, type Answer } from './answers.ts';
import { wordsOf } from './language.ts';
import { markAnswer } from './marks.ts';

/** Takes by their hashes: what was dictated a moment ago need not be heard again to be marked. */
const takes = new Map<string, Promise<Answer>>();
const mostKept = 200;

async function listenTo(mp3: Uint8Array) {
  const ear = await listen('talk');
  try {
    await ear.add(mp3);
    return await ear.end();
  } finally {
    ear.close();
  }
}

function hear(mp3: Uint8Array) {
  const hash = createHash('sha256').update(mp3).digest('hex');
  const take = takes.get(hash) ?? listenTo(mp3);
  takes.set(hash, take);
  take.catch(() => takes.delete(hash));
  if (takes.size > mostKept) takes.delete(takes.keys().next().value!);
  return take;
}

/** Words that begin sentences, by the seconds of silence before them that make it likely. */
const beginnings = new Map(
  [
    [0.05, 'i he she it we they there this these my his her our your the then first second third yesterday'],
    [0.25, 'a an in on at after last if when but so what where who how do does can please every some many'],
  ].flatMap(([pause, words]) => wordsOf(String(words)).map((word) => [word, Number(pause)] as const)),
);
/** Words that never end one. */
const unfinished = new Set(
  wordsOf(
    'a an the my his her our your their and but or so of to in on at with for from by is are am was were be very i he she we they has have had can will not if when because that first second third',
  ),
);

/** A sentence that begins with one of these asks for something. */
const questions = /(?<=^|\. )((?:What|Who|Where|Why|How|Do|Does|Did|Can|Is|Are)\b[^.]*)\./g;

/** Words that always have a capital: I, English, Monday. */
const names = new Map(
  words
    .filter(({ spelling }) => /^[A-Z]/.test(spelling) && !findWord(spelling.toLowerCase()))
    .map(({ spelling }) => [spelling.toLowerCase(), spelling]),
);

/** An "I" at the very beginning often comes with a breath, and sounds like "hi". */
const corrected = (heard: Heard[]) =>
  heard[0]?.word === 'hi' && /^(am|have|like|can)$/.test(heard[1]?.word ?? '')
    ? [{ ...heard[0], word: 'i' }, ...heard.slice(1)]
    : heard;

/** Words as somebody would write them down: with capitals, and with stops where he has rested between sentences. */
const write = (heard: Heard[]) =>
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

/** What somebody says who speaks for himself; empty when nobody did. */
export const transcribe = async (mp3: Uint8Array) => write((await hear(mp3)).heard);

/** How he sounded, and what of it belongs to a subject. */
export const markDictation = async (mp3: Uint8Array, subject: Subject) =>
  markAnswer(await hear(mp3), subject);
