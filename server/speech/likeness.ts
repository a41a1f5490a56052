import type { Engine } from './engine/engine.ts';
import { asIntegers, resample } from './sound.ts';

/**
 * Playback speeds. The engine was trained with adults. Played more slowly, children's voices become deeper and similar
 * to adults' voices.
 */
export const paces = [1, 1 / 1.2, 1 / 1.3];

/** How much each point of the engine's score raises the likelihood of a word, on a logarithmic scale. */
const perStep = 0.004;

/** How much each sound lowers the likelihood of a word. Without this, long words would fit any recording too well. */
const perSound = 1;

function likelihoodsOf(ways: string[][], fit: Int32Array) {
  const weights = Float64Array.from(fit, (value, index) => perStep * value - perSound * ways[index]!.length);
  const most = weights.reduce((one, other) => Math.max(one, other), -Infinity);
  const shares = weights.map((weight) => Math.exp(weight - most));
  const sum = shares.reduce((one, other) => one + other);
  return shares.map((share) => share / sum);
}

/** One of the engine's two neural networks ("ears"), with a playback speed. */
type Listener = [ear: 0 | 1, pace: number];

/** The ears make different mistakes, so for whole words both together are better than one at two speeds. */
export const forWords: Listener[] = [
  [1, 1],
  [0, 1 / 1.2],
];
/** The first ear recognises single letters badly, so only the second one is used for them. */
export const forLetters: Listener[] = [
  [1, 1],
  [1, 1 / 1.2],
];

/** The likelihood of each of the engine's expected words. `ways` are their sounds. */
export function likelihoods(engine: Engine, ways: string[][], speech: Float32Array, listeners: Listener[]) {
  const heard = listeners.map(([ear, pace]) =>
    likelihoodsOf(ways, engine.weigh(ear, asIntegers(resample(speech, pace)))),
  );
  return ways.map((_, index) => heard.reduce((sum, all) => sum + all[index]!, 0) / heard.length);
}
