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

/** Somebody who speaks for himself may say anything … */
const { dictionary, hear } = await openHearing([
  ...often(1, everydayTexts()),
  ...often(3, rightSentences()),
  ...sayings().flatMap(([times, texts]) => often(times, texts)),
  ...words.map(({ spelling }) => wordsOf(spelling)),
]);

/** … but short sentences are mostly what the talk expects. */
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
 * By how much a hundredth of a second of an expected sentence may cost more than what else was heard. Right ones cost up
 * to 10 more, and where something quite different was said they cost 18 at the least.
 */
const allowance = { sure: 14, unsure: 4 };
/** Nothing that is expected takes longer. */
const longest = 6 * sampleRate;

/** Tells what is heard in a part of what somebody says. One word may be all of it. */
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
  // The costs of this engine are others: those of the usual one tell how well somebody speaks.
  const cost = free.heard.length > 0 ? costOf(free.heard) : 0;
  return { heard: expected.heard.map((one) => ({ ...one, cost })), pace: expected.pace };
});
