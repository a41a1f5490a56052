import { Mp3Encoder } from '@breezystack/lamejs';
import { expect, test } from 'vitest';
import { listen } from './answers.ts';
import { decode, noise, sampleRate } from './sound.ts';

/** Two minutes in 120 kB, the size of a one-minute recording by the app. */
const slow = () => {
  const encoder = new Mp3Encoder(1, 8000, 8);
  const sound = Int16Array.from(noise(60, 0.001), (value) => 32767 * value);
  return Buffer.concat([Buffer.from(encoder.encodeBuffer(sound)), Buffer.from(encoder.flush())]);
};

test('only the beginning of a long low-bitrate recording is decoded', async () => {
  expect((await decode(slow(), 15)).length).toBe(15 * sampleRate);
});

test('a long low-bitrate recording does not block the event loop, and is cut at the longest length', async () => {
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
