import type { Engine } from './engine/engine.ts';
import { asIntegers, resample } from './sound.ts';

/** The engine has learnt from adults. Slower, and so deeper, the voices of children are like theirs. */
export const paces = [1, 1 / 1.2, 1 / 1.3];

/** How much likelier each step of its fit makes a word. */
const perStep = 0.004;

/** How much less likely each of its sounds makes a word: the more there are, the better they fit whatever is said. */
const perSound = 1;

/** How well each of the words that an engine expects fits a take, at each pace. */
export const fitsOf = (engine: Engine, speech: Float32Array) =>
  paces.map((pace) => engine.weigh(asIntegers(resample(speech, pace))));

/**
 * How likely it is that each of the words was said, at whichever of the paces fits best. `ways` are the sounds of the
 * words, in the order of the fits.
 */
export function likelihoods(ways: string[][], fits: Int32Array[]) {
  const weights = fits.map((fit) =>
    Float64Array.from(fit, (value, index) => perStep * value - perSound * ways[index]!.length),
  );
  const most = weights.reduce(
    (best, row) => row.reduce((one, other) => Math.max(one, other), best),
    -Infinity,
  );
  const shares = new Float64Array(ways.length);
  for (const row of weights) row.forEach((weight, index) => (shares[index]! += Math.exp(weight - most)));
  const sum = shares.reduce((one, other) => one + other);
  return shares.map((share) => share / sum);
}
