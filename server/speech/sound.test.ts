import { Mp3Encoder } from '@breezystack/lamejs';
import { expect, test } from 'vitest';
import { listen } from './answers.ts';
import { decode, noise, sampleRate } from './sound.ts';

/** Two minutes in 120 kB: as many bytes as a minute of the app's recorder. */
const slow = () => {
  const encoder = new Mp3Encoder(1, 8000, 8);
  const sound = Int16Array.from(noise(60, 0.001), (value) => 32767 * value);
  return Buffer.concat([Buffer.from(encoder.encodeBuffer(sound)), Buffer.from(encoder.flush())]);
};

test('of slow sound no more is decoded than somebody may say', async () => {
  expect((await decode(slow(), 15)).length).toBe(15 * sampleRate);
});

test('slow sound does not hold up the event loop, and ends after the longest take', async () => {
  const ear = await listen('talk');
  let turns = 0;
  const timer = setInterval(() => turns++);
  await ear.add(slow());
  clearInterval(timer);
  expect(turns).toBeGreaterThan(10);
  const { seconds } = await ear.end();
  ear.close();
  expect(seconds).toBeGreaterThan(60);
  expect(seconds).toBeLessThan(80);
}, 30_000);
