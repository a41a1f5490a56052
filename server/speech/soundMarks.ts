import type { Engine, Part } from './engine/engine.ts';
import { paces } from './likeness.ts';
import { asIntegers, resample } from './sound.ts';

/** The sounds of English with the engine's names. */
const names =
  'AA AE AH AO AW AY B CH D DH EH ER EY F G HH IH IY JH K L M N NG OW OY P R S SH T TH UH UW V W Y Z ZH'.split(
    ' ',
  );

/** A dictionary in which each sound is a word, for an engine that recognises single sounds. */
export const soundDictionary = names.map((name) => `_${name} ${name}\n`).join('');

/** The average cost of the sounds between two frames. */
function costBetween(parts: Part[], first: number, last: number) {
  let cost = 0;
  for (const part of parts) {
    const shared = Math.min(last, part.last) - Math.max(first, part.first) + 1;
    if (shared > 0) cost -= (part.score / (part.last - part.first + 1)) * shared;
  }
  return cost / (last - first + 1);
}

/**
 * A right sound costs up to `right` more than the best-fitting sound. Each further point of cost lowers the mark by
 * `loss`.
 */
const right = 10;
const loss = 1.5;

/**
 * For each sound, how much worse it fits than the best-fitting sound in the same place. The result is empty if the word
 * does not fit at all.
 */
function compare(engine: Engine, way: string[], speech: Float32Array) {
  const samples = asIntegers(speech);
  const any = engine.hear('anySounds', samples);
  const own = engine.hear('ownSounds', samples).filter(({ word }) => word.startsWith('_'));
  if (own.length < way.length) return [];
  return own.map(({ first, last }) => costBetween(own, first, last) - costBetween(any, first, last));
}

const sum = (values: number[]) => values.reduce((one, other) => one + other, 0);

/** Marks each sound of a word. A single sound is unreliable, so half of its mark is the score of the whole word. */
export function markSounds(engine: Engine, way: string[], speech: Float32Array, score: number) {
  engine.expectGrammar('anySounds', `(${names.map((name) => `_${name}`).join(' | ')})+`);
  engine.expectGrammar('ownSounds', way.map((name) => `_${name}`).join(' '));
  const tried = paces.map((pace) => compare(engine, way, resample(speech, pace)));
  const [best] = tried
    .filter((distances) => distances.length > 0)
    .toSorted((one, other) => sum(one) - sum(other));
  return way.map((_, index) => {
    const own = best ? 100 - loss * (best[index]! - right) : 0;
    return Math.round((score + Math.max(0, Math.min(100, own))) / 2);
  });
}
