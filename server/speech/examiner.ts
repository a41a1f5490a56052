import type { SoundMark } from '../../contract/records/assessment.ts';
import { takeOrders } from '../thread.ts';
import { findWord, words, type Word } from '../words/index.ts';
import { startEngine } from './engine/engine.ts';
import { fitsOf, likelihoods } from './likeness.ts';
import { britishWay, fromPhonetics, pronunciations } from './pronunciation.ts';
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
const ways = words.flatMap((word) => {
  const american = [fromPhonetics(word.phonetics), ...pronunciations(word.spelling.toLowerCase())];
  return [...new Set([...american, ...american.map(britishWay)])].map((way) => ({ word, way }));
});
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

/** A word may be this unlikely among all of the bank, and one that sounds almost like it so many times likelier. */
const leastLikely = Math.exp(-7.6);
const likelierRival = Math.exp(0.8);

/** How far a take is from a word, and in which way it says it: up to 1 it may be that word. */
function compare(word: Word, speech: Float32Array) {
  const { own, rivals } = placesOf(word);
  const paces = fitsOf(engine, speech).map((fit) => likelihoods(sounds, [fit]));
  const likelihoodOf = (place: number) =>
    paces.reduce((sum, all) => sum + all[place]!, Number.MIN_VALUE) / paces.length;
  const likelihood = own.reduce((sum, place) => sum + likelihoodOf(place), 0);
  const rival = Math.max(0, ...rivals.map(likelihoodOf));
  const distance = Math.max(
    Math.log(likelihood) / Math.log(leastLikely),
    Math.log(rival / likelihood) / Math.log(likelierRival),
  );
  const [best] = own.toSorted((one, other) => likelihoodOf(other) - likelihoodOf(one));
  return { distance, way: sounds[best!]! };
}

/** Nobody takes as long for a word, though he may think before. More would only let everybody else wait. */
const longest = 12 * sampleRate;

takeOrders(async ({ word, mp3, withSounds }: Reading): Promise<Verdict> => {
  const sound = await decode(mp3);
  const seconds = sound.length / sampleRate;
  if (!hasVoice(sound)) return { score: 0, seconds, sounds: [] };
  const speech = speechIn(sound).subarray(0, longest); // long silence around a word would cost it its score
  const { distance, way } = compare(findWord(word)!, speech);
  const score = Math.max(1, Math.round(100 - 40 * distance));
  return { score, seconds, sounds: withSounds ? markSounds(engine, way, speech, score) : [] };
});
