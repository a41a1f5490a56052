import { rightSentences } from '../assessment/subjects.ts';
import { grammar, sayings } from '../talk/sayings.ts';
import { takeOrders } from '../thread.ts';
import { words } from '../words/index.ts';
import { startEngine } from './engine/engine.ts';
import { costOf, type Heard } from './heard.ts';
import { atBestPace, openHearing, wordsIn, type Found, type Stretch } from './hearing.ts';
import { everydayTexts, often, wordsOf } from './language.ts';
import { paces as allPaces } from './likeness.ts';
import { asIntegers, resample, sampleRate, speechIn } from './sound.ts';
import { hasVoice } from './voice.ts';

/** Recognises free speech. */
const { dictionary, hear } = await openHearing([
  ...often(1, everydayTexts()),
  ...often(3, rightSentences()),
  ...sayings().flatMap(([times, texts]) => often(times, texts)),
  ...words.map(({ spelling }) => wordsOf(spelling)),
]);

/** Recognises only the sentences that the talk expects. Most short sentences are among them. */
const spoken = new Set(dictionary.split('\n').map((line) => line.split(' ')[0]!));
const engine = await startEngine(dictionary, { comparable: true });
const { rule, isSure } = grammar((text) => {
  const said = wordsOf(text);
  return said.every((word) => spoken.has(word)) ? said.join(' ') : '';
});
engine.expectGrammar('expected', rule);

const textOf = (heard: Heard[]) => heard.map(({ word }) => word).join(' ');

function compare(search: string, speech: Float32Array, pace: number) {
  const parts = engine.hear(search, asIntegers(resample(speech, pace)));
  const frames = (parts.at(-1)?.last ?? 0) + 1;
  const heard = wordsIn(parts, pace);
  const cost = heard.length > 0 ? parts.reduce((sum, { score }) => sum - score, 0) / frames : Infinity;
  return { heard, pace, cost };
}

/**
 * How much more an expected sentence may cost than the freely recognised text, for each hundredth of a second. Right
 * sentences cost up to 10 more. If the pupil said something quite different, they cost at least 18 more.
 */
const allowance = { sure: 14, unsure: 4 };
/** No expected sentence takes longer. */
const longest = 6 * sampleRate;

/** Recognises a part of free speech, which may be a single word. */
takeOrders(({ sound, paces }: Stretch): Found => {
  if (!hasVoice(sound)) return { heard: [], pace: 1 };
  const speech = speechIn(sound);
  const free = hear(speech, paces);
  if (speech.length > longest) return free;
  const expected = atBestPace(
    allPaces,
    (pace) => compare('expected', speech, pace),
    ({ cost }) => cost,
  );
  if (free.heard.length > 0) {
    engine.expectGrammar('free', textOf(free.heard));
    const more = expected.cost - compare('free', speech, free.pace).cost;
    if (more > allowance[isSure(textOf(expected.heard)) ? 'sure' : 'unsure']) return free;
  }
  if (expected.cost === Infinity) return free;
  // The two engines count costs differently. The marks for speaking need the cost of the usual engine.
  const cost = free.heard.length > 0 ? costOf(free.heard) : 0;
  return { heard: expected.heard.map((one) => ({ ...one, cost })), pace: expected.pace };
});
