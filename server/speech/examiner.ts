import type { SoundMark } from '../../contract/records/assessment.ts';
import { takeOrders } from '../thread.ts';
import { findWord, words, type Word } from '../words/index.ts';
import { startEngine } from './engine/engine.ts';
import { forWords, likelihoods } from './likeness.ts';
import { fromPhonetics, pronunciations, signsOf, withBritishWays } from './pronunciation.ts';
import { decode, sampleRate, speechIn } from './sound.ts';
import { markSounds, soundDictionary } from './soundMarks.ts';
import { hasVoice } from './voice.ts';

export interface Reading {
  /** The word with the spelling of the word bank. */
  word: string;
  mp3: Uint8Array;
  /** Also scores each sound of the word. */
  withSounds?: boolean;
}

export interface Verdict {
  /** 0 without a voice. From 60 the word counts as right, for voices of any age. */
  score: number;
  /** The length of the recording. */
  seconds: number;
  sounds: SoundMark[];
}

/** Every pronunciation of every word in the bank. */
const ways = words.flatMap((word) =>
  withBritishWays([fromPhonetics(word.phonetics), ...pronunciations(word.spelling.toLowerCase())]).map(
    (way) => ({ word, way }),
  ),
);
const sounds = ways.map(({ way }) => way.split(' '));

const engine = await startEngine(soundDictionary, { comparable: true });
engine.expectWords(ways.map(({ way }) => way));

/** Whether two pronunciations differ in only one sound: a different, an extra or a missing one. */
function areClose(one: string[], other: string[]) {
  const shorter = Math.min(one.length, other.length);
  let start = 0;
  while (start < shorter && one[start] === other[start]) start++;
  let end = 0;
  while (end < shorter - start && one.at(-1 - end) === other.at(-1 - end)) end++;
  return Math.max(one.length, other.length) - start - end === 1;
}

/** The indexes of a word's own pronunciations, and of other words' pronunciations that sound almost the same. */
function placesOf(word: Word) {
  const places = [...ways.keys()];
  const own = places.filter((place) => ways[place]!.word === word);
  const said = new Set(own.map((place) => ways[place]!.way));
  const same = new Set(ways.filter(({ way }) => said.has(way)).map((one) => one.word));
  const rivals = places.filter(
    (place) => !same.has(ways[place]!.word) && own.some((one) => areClose(sounds[one]!, sounds[place]!)),
  );
  return { own, rivals };
}

/**
 * Limits on a logarithmic scale: the lowest likelihood at which a word passes, and how much more likely a similar word
 * may be.
 */
const leastLikely = -6.5;
const likelierRival = 1.2;

/**
 * How far the recording is above the limits, and which pronunciation fits best. A negative margin means another word.
 */
function compare(word: Word, speech: Float32Array) {
  const { own, rivals } = placesOf(word);
  const all = likelihoods(engine, sounds, speech, forWords);
  const likelihoodOf = (place: number) => all[place]!;
  const likelihood = Math.log(own.reduce((sum, place) => sum + likelihoodOf(place), Number.MIN_VALUE));
  const rival = Math.log(Math.max(Number.MIN_VALUE, ...rivals.map(likelihoodOf)));
  const margin = Math.min(likelihood - leastLikely, likelierRival - (rival - likelihood));
  const [best] = own.toSorted((one, other) => likelihoodOf(other) - likelihoodOf(one));
  return { margin, way: sounds[best!]! };
}

/** 60 at the limit. A near miss scores slightly less, and another word almost nothing. */
const scoreOf = (margin: number) => Math.max(1, Math.round(100 / (1 + (2 / 3) * Math.exp(-margin / 1.5))));

/** A word with the pause before it takes less time than this. Longer sound would only keep other pupils waiting. */
const longest = 12 * sampleRate;

takeOrders(async ({ word, mp3, withSounds }: Reading): Promise<Verdict> => {
  const sound = await decode(mp3);
  const seconds = sound.length / sampleRate;
  if (!hasVoice(sound)) return { score: 0, seconds, sounds: [] };
  const speech = speechIn(sound).subarray(0, longest); // long silence around a word would lower its score
  const asked = findWord(word)!;
  const { margin, way } = compare(asked, speech);
  const score = scoreOf(margin);
  if (!withSounds) return { score, seconds, sounds: [] };
  const signs = signsOf(way, asked.phonetics);
  const marks = markSounds(engine, way, speech, score);
  return { score, seconds, sounds: marks.map((mark, index) => ({ char: signs[index]!, score: mark })) };
});
