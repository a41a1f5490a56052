import { subjects } from '../assessment/subjects.ts';
import { sayings } from '../talk/sayings.ts';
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
  ...sayings().flatMap(([times, texts]) => often(times, texts)),
]);
const engine = await startEngine(dictionary);
engine.expectSentences('sentences', model);

/** A word that was heard. */
export interface Heard {
  word: string;
  /** In seconds. */
  length: number;
  /** How badly the sound fits: what a hundredth of a second costs. */
  cost: number;
  /** Seconds of silence before it. */
  pause: number;
}

export interface Stretch {
  sound: Float32Array;
  /** How fast it is played to the engine: one or several to choose from. */
  paces: number[];
  /** One word may be all of it. */
  isFree?: boolean;
}

/** Tells what is heard in a part of an answer, at each pace. */
takeOrders(({ sound, paces, isFree }: Stretch): Heard[][] => {
  if (!hasVoice(sound, 'story') && !(isFree && hasVoice(sound))) return paces.map(() => []);
  const speech = speechIn(sound);
  return paces.map((pace) =>
    engine
      .hear('sentences', asIntegers(resample(speech, pace)))
      .filter(({ word }) => /^[a-z']/.test(word)) // without pauses and noises
      .map(({ word, first, last, score }, index, all) => {
        const frames = last - first + 1;
        const silent = first - (all[index - 1]?.last ?? -1) - 1;
        return {
          word,
          length: (frames * pace) / 100,
          cost: -score / 1024 / frames,
          pause: (silent * pace) / 100,
        };
      }),
  );
});
