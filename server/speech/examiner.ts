import { takeOrders } from '../thread.ts';
import { findWord, words } from '../words/index.ts';
import { startEngine, type Part } from './engine/engine.ts';
import { fromPhonetics, pronunciations } from './pronunciation.ts';
import { asIntegers, decode, resample, sampleRate, speechIn } from './sound.ts';
import { hasVoice } from './voice.ts';

export interface Reading {
  /** As the bank spells it. */
  word: string;
  mp3: Uint8Array;
}

export interface Verdict {
  /** 0 when nobody has spoken. */
  score: number;
  /** The length of the take. */
  seconds: number;
}

/** The engine knows the words by their places in the bank, since it cannot read every spelling. */
const nameOf = (index: number) => `word${index}`;
const names = new Map(words.map((word, index) => [word, nameOf(index)]));

const dictionary = words.flatMap(({ spelling, phonetics }, index) => {
  const ways = new Set([fromPhonetics(phonetics), ...pronunciations(spelling.toLowerCase())]);
  return [...ways].map((way, other) => `${nameOf(index)}${other ? `(${other + 1})` : ''} ${way}\n`);
});

const engine = await startEngine(dictionary.join(''), { comparable: true });
engine.expectGrammar('any', [...names.values()].join(' | '));

const costOf = (parts: Part[]) => -parts.reduce((sum, { score }) => sum + score, 0);

/** What a hundredth of a second of the word may cost more than with the word that fits best, before the score is 0. */
const farthest = 40;

/** Compares the expected word with the one of the whole bank that fits best. */
function compare(name: string, samples: Int16Array) {
  engine.expectGrammar('expected', name);
  const expected = engine.hear('expected', samples);
  const said = expected.find(({ word }) => word === name);
  if (!said) return 0;
  const distance = (costOf(expected) - costOf(engine.hear('any', samples))) / (said.last - said.first + 1);
  return 100 - (100 * distance) / farthest;
}

/** The engine has learnt from adults: slower, and so deeper, a child's voice is like theirs. */
const paces = [1, 1 / 1.2];

/** The app ends a take after ten seconds. Longer ones would only let everybody else wait. */
const longest = 12 * sampleRate;

takeOrders(async ({ word, mp3 }: Reading): Promise<Verdict> => {
  const name = names.get(findWord(word)!)!;
  const sound = (await decode(mp3)).subarray(0, longest);
  const seconds = sound.length / sampleRate;
  if (!hasVoice(sound)) return { score: 0, seconds };
  const speech = speechIn(sound); // long silence around a word would cost it its score
  const scores = paces.map((pace) => compare(name, asIntegers(resample(speech, pace))));
  return { score: Math.max(1, Math.min(100, Math.round(Math.max(...scores)))), seconds };
});
