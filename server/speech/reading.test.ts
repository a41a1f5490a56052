import { describe, expect, test } from 'vitest';
import { scoreReading } from './reading.ts';
import { decode, noise } from './sound.ts';
import { asTake, say } from './testing.ts';

const score = async (word: string, mp3: Buffer) => (await scoreReading({ word, mp3 })).score;
const slow = { timeout: 60_000 };

describe('a reading', slow, () => {
  test.each([
    ['apple', 'slt', 1],
    ['banana', 'rms', 1],
    ['ice cream', 'slt', 1],
    ['toothache', 'rms', 1], // not in the dictionary
    ['monkey', 'slt', 1.2],
    ['elephant', 'slt', 1.2],
    ['yellow', 'awb', 1.3],
  ])('of "%s" by the voice %s, raised %f times, passes', async (word, voice, raised) => {
    expect(await score(word, await say(word, voice, raised))).toBeGreaterThanOrEqual(60);
  });

  test('by a pupil who waits for the end of the recording passes, too', async () => {
    const take = noise(10, 0.001);
    take.set(await decode(await say('dog')));
    expect(await score('dog', asTake(take))).toBeGreaterThanOrEqual(60);
  });

  test.each([
    ['apple', 'window'],
    ['banana', 'orange'],
    ['dog', 'elephant'],
    ['teacher', 'seven'],
  ])('of "%s" that says "%s" fails', async (word, said) => {
    expect(await score(word, await say(said))).toBeLessThan(60);
  });

  test.each([
    ['school', 'rms', 1],
    ['mouse', 'slt', 1],
    ['thirty', 'awb', 1.2],
  ])('of another word scores less, the less it sounds like "%s" (%s, %f)', async (word, voice, raised) => {
    const near = { school: 'cool', mouse: 'mouth', thirty: 'dirty' }[word]!;
    const scores = [];
    for (const said of [word, near, 'banana']) scores.push(await score(word, await say(said, voice, raised)));
    scores.push(await score(word, asTake(noise(2, 0.001))));
    expect(scores).toEqual(scores.toSorted((one, other) => other - one));
    expect(new Set(scores).size, `${scores}`).toBe(4);
    expect(scores[2]).toBeLessThan(30);
  });

  test.each([
    ['silence', noise(2, 0)],
    ['a quiet room', noise(2, 0.001)],
    ['steady noise', noise(2, 0.3)],
    ['a tap on the button', noise(0.05, 0.1)],
  ])('of %s scores 0', async (_, sound) => {
    for (const word of ['dog', 'it']) expect(await score(word, asTake(sound))).toBe(0);
  });

  test('of a file without sound is refused', async () => {
    await expect(score('dog', Buffer.from('no sound at all'))).rejects.toThrow();
  });
});
