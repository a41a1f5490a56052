import { subjects } from '../assessment/subjects.ts';
import { takeOrders } from '../thread.ts';
import { startEngine } from './engine/engine.ts';
import { describe, everydayTexts, often } from './language.ts';
import { asIntegers, resample, speechIn } from './sound.ts';
import { hasVoice } from './voice.ts';

/** Pupils answer in whole sentences, mostly about what they were asked. */
const { dictionary, model } = describe([
  ...often(1, everydayTexts()),
  ...often(
    3,
    subjects.flatMap(({ answer, more }) => [...answer.split(/[.?!]/), ...more]),
  ),
]);
const engine = await startEngine(dictionary);
engine.expectSentences('sentences', model);

/** The engine has learnt from adults. Slower, and so deeper, the voices of children are like theirs. */
const paces = [1, 1 / 1.2];

/** A word that was heard. */
export interface Heard {
  word: string;
  /** In seconds. */
  length: number;
  /** How badly the sound fits: what a hundredth of a second costs. */
  cost: number;
}

/** Tells what is heard in a part of an answer, at each pace: the caller decides which one fits him who speaks. */
takeOrders((sound: Float32Array): Heard[][] => {
  if (!hasVoice(sound, 'story')) return paces.map(() => []);
  const speech = speechIn(sound);
  return paces.map((pace) =>
    engine
      .hear('sentences', asIntegers(resample(speech, pace)))
      .filter(({ word }) => /^[a-z']/.test(word)) // without pauses and noises
      .map(({ word, first, last, score }) => {
        const frames = last - first + 1;
        return { word, length: (frames * pace) / 100, cost: -score / 1024 / frames };
      }),
  );
});
