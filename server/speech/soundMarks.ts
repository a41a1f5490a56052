import type { Engine, Part } from './engine/engine.ts';
import { paces } from './likeness.ts';
import { asIntegers, resample } from './sound.ts';

/** The sounds of English, by the names that the engine has for them. */
const names =
  'AA AE AH AO AW AY B CH D DH EH ER EY F G HH IH IY JH K L M N NG OW OY P R S SH T TH UH UW V W Y Z ZH'.split(
    ' ',
  );

/** For an engine that shall hear single sounds: each is a word of its own. */
export const soundDictionary = names.map((name) => `_${name} ${name}\n`).join('');

/** What a hundredth of a second of the parts costs between two moments. */
function costBetween(parts: Part[], first: number, last: number) {
  let cost = 0;
  for (const part of parts) {
    const shared = Math.min(last, part.last) - Math.max(first, part.first) + 1;
    if (shared > 0) cost -= (part.score / (part.last - part.first + 1)) * shared;
  }
  return cost / (last - first + 1);
}

/** Right sounds cost so much more than the sounds that fit best at their places; what they cost more lowers the mark. */
const right = 10;
const loss = 1.5;

/** How much worse each sound fits than whatever sound fits best at its place; nothing where they do not fit at all. */
function compare(engine: Engine, way: string[], speech: Float32Array) {
  const samples = asIntegers(speech);
  const any = engine.hear('anySounds', samples);
  const own = engine.hear('ownSounds', samples).filter(({ word }) => word.startsWith('_'));
  if (own.length < way.length) return [];
  return own.map(({ first, last }) => costBetween(own, first, last) - costBetween(any, first, last));
}

const sum = (values: number[]) => values.reduce((one, other) => one + other, 0);

/** How well each sound of a word was said. A sound alone tells little: half of its mark is that of the word. */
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
