/*
 * Checks `hasVoice` on generated noises and Flite speech, each sent through MP3 encoding and
 * decoding first, so that its thresholds are tested on compressed sound.
 */
import { expect, test } from 'vitest';
import { decode, noise, sampleRate } from './sound.ts';
import { asTake, say } from './testing.ts';
import { hasVoice } from './voice.ts';

const heard = async (sound: Float32Array) => hasVoice(await decode(asTake(sound)));

/** The noise of a room in the app's recordings: first silence, then the full noise, which the device soon reduces. */
const room = (seconds: number, loudness: number) =>
  noise(seconds, loudness).map((value, index) => {
    const time = index / sampleRate - 0.1;
    // Falls from full noise to about 0.35 of it after half a second.
    return time < 0 ? 0 : value * (0.25 + 0.75 * Math.exp(-4 * time));
  });

// The tap lasts about 5 hundredths of a second, and a word needs 10.
test.each([
  ['nothing', noise(3, 0)],
  ['a short quiet room', room(0.5, 0.01)],
  ['a quiet room', room(3, 0.01)],
  ['a long quiet room', room(10, 0.02)],
  ['a loud room', room(3, 0.1)],
  ['a very loud room', room(3, 0.3)],
  ['steady noise', noise(2, 0.3)],
  ['noise that comes and goes', noise(3, 0.015).map((value, index) => value * Math.sin(index / 4000))],
  ['a tap on the button', noise(0.05, 0.1)],
])('there is no voice in %s', async (_, sound) => {
  expect(await heard(sound)).toBe(false);
});

test.each(['up', 'it', 'elephant', 'ice cream'])('"%s" is detected, however it is said', async (word) => {
  const sound = await decode(await say(word));
  const quiet = room(3, 0.005);
  // The word must be shorter than `quiet`, or the sum becomes NaN.
  const softly = sound.map((value, index) => 0.3 * value + quiet[index]!);
  // Half a second of silence surrounds the word.
  const atOnce = sound.subarray(0.35 * sampleRate, -0.45 * sampleRate);
  // `atOnce` keeps about 0.15 seconds before the word, slightly more than the `opening` that
  // `hasVoice` skips.
  expect([await heard(sound), await heard(softly), await heard(atOnce)]).toEqual([true, true, true]);
});
