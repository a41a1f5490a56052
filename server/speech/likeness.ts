import type { Engine } from './engine/engine.ts';
import { asIntegers, resample } from './sound.ts';

/** The engine has learnt from adults. Slower, and so deeper, the voices of children are like theirs. */
export const paces = [1, 1 / 1.2, 1 / 1.3];

/** How much likelier each step of its fit makes a word. */
const perStep = 0.004;

/** How much less likely each of its sounds makes a word: the more there are, the better they fit whatever is said. */
const perSound = 1;

function likelihoodsOf(ways: string[][], fit: Int32Array) {
  const weights = Float64Array.from(fit, (value, index) => perStep * value - perSound * ways[index]!.length);
  const most = weights.reduce((one, other) => Math.max(one, other), -Infinity);
  const shares = weights.map((weight) => Math.exp(weight - most));
  const sum = shares.reduce((one, other) => one + other);
  return shares.map((share) => share / sum);
}

/** Who hears a take: one of the engine's ears, at one of the paces. */
type Listener = [ear: 0 | 1, pace: number];

/** The ears make different mistakes: of whole words, two understand more than one who hears them twice … */
export const forWords: Listener[] = [
  [1, 1],
  [0, 1 / 1.2],
];
/** … but the first one hardly knows letters. */
export const forLetters: Listener[] = [
  [1, 1],
  [1, 1 / 1.2],
];

/** How likely it is that each of the words was said which an engine expects. `ways` are their sounds. */
export function likelihoods(engine: Engine, ways: string[][], speech: Float32Array, listeners: Listener[]) {
  const heard = listeners.map(([ear, pace]) =>
    likelihoodsOf(ways, engine.weigh(ear, asIntegers(resample(speech, pace)))),
  );
  return ways.map((_, index) => heard.reduce((sum, all) => sum + all[index]!, 0) / heard.length);
}
