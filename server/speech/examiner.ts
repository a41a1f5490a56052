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
  /** As the bank spells it. */
  word: string;
  mp3: Uint8Array;
  /** Also tells how each of its sounds was said. */
  withSounds?: boolean;
}

export interface Verdict {
  /** 0 when nobody speaks; from 60 on it is the word, by a voice of any age. */
  score: number;
  /** How long the take is. */
  seconds: number;
  sounds: SoundMark[];
}

/** Every way of saying a word of the bank. */
const ways = words.flatMap((word) =>
  withBritishWays([fromPhonetics(word.phonetics), ...pronunciations(word.spelling.toLowerCase())]).map(
    (way) => ({ word, way }),
  ),
);
const sounds = ways.map(({ way }) => way.split(' '));

const engine = await startEngine(soundDictionary, { comparable: true });
engine.expectWords(ways.map(({ way }) => way));

/** Whether only one sound is another, one more or one less. */
function areClose(one: string[], other: string[]) {
  const shorter = Math.min(one.length, other.length);
  let start = 0;
  while (start < shorter && one[start] === other[start]) start++;
  let end = 0;
  while (end < shorter - start && one.at(-1 - end) === other.at(-1 - end)) end++;
  return Math.max(one.length, other.length) - start - end === 1;
}

/** The places of a word's own ways, and of the ways that sound almost like one of them. */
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

/** As logarithms: how unlikely a word may be among all of the bank, and how much likelier one that sounds like it. */
const leastLikely = -6.5;
const likelierRival = 1.2;

/** By how much a take could be further from a word (less than nothing: it is another one), and which way it says it. */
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

/** 60 where it could be no further from the word. A near miss scores a little less, and another word hardly anything. */
const scoreOf = (margin: number) => Math.max(1, Math.round(100 / (1 + (2 / 3) * Math.exp(-margin / 1.5))));

/** Nobody takes as long for a word, though he may think before. More would only let everybody else wait. */
const longest = 12 * sampleRate;

takeOrders(async ({ word, mp3, withSounds }: Reading): Promise<Verdict> => {
  const sound = await decode(mp3);
  const seconds = sound.length / sampleRate;
  if (!hasVoice(sound)) return { score: 0, seconds, sounds: [] };
  const speech = speechIn(sound).subarray(0, longest); // long silence around a word would cost it its score
  const asked = findWord(word)!;
  const { margin, way } = compare(asked, speech);
  const score = scoreOf(margin);
  if (!withSounds) return { score, seconds, sounds: [] };
  const signs = signsOf(way, asked.phonetics);
  const marks = markSounds(engine, way, speech, score);
  return { score, seconds, sounds: marks.map((mark, index) => ({ char: signs[index]!, score: mark })) };
});
