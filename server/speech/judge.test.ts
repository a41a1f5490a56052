import { expect, test } from 'vitest';
import { scenes } from '../assessment/scenes.ts';
import { tasks } from '../assessment/tasks.ts';
import { judge } from './judge.ts';
import { noise } from './sound.ts';
import { asTake, say } from './testing.ts';

const [breakfast, , park] = scenes;
const { wanted } = tasks.stxs![2]!.questions[0]!;
const scoreOf = async (mp3: Buffer) => (await judge(mp3, wanted)).overall;

test('a better description of a picture gets a higher score', { timeout: 120_000 }, async () => {
  const answers = [
    park!.answer,
    'I can see a man and a dog. They run in the park. The sun is shining and the kite is red.',
    breakfast!.answer,
  ];
  const scores = [];
  for (const answer of answers) scores.push(await scoreOf(await say(answer)));
  expect(scores).toEqual(scores.toSorted((one, other) => other - one));
  expect(scores[0]).toBeGreaterThanOrEqual(80);
  expect(scores[2]).toBeLessThan(45);
});

test('a short word can be the whole answer', { timeout: 30_000 }, async () => {
  const isItFar = tasks.cjpy!.find(({ title }) => title === '请问怎么走')!.questions[2]!;
  expect((await judge(await say('No.'), isItFar.wanted)).overall).toBeGreaterThanOrEqual(80);
});

test.each([
  ['silence', noise(3, 0)],
  ['a quiet room', noise(8, 0.01)],
  ['steady noise', noise(8, 0.3)],
])('%s earns nothing', { timeout: 30_000 }, async (_, sound) => {
  expect(await scoreOf(asTake(sound))).toBe(0);
});
