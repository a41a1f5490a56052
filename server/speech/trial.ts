import { flite } from '../voice/flite.ts';
import { encodeMp3 } from '../voice/mp3.ts';
import { resample, sampleRate } from './sound.ts';

/** Takes for tests, made as the app's recorder makes them. */
export const asTake = (sound: Float32Array) => encodeMp3(sound, sampleRate, 16);

export const noise = (seconds: number, loudness: number) =>
  Float32Array.from({ length: seconds * sampleRate }, () => loudness * (2 * Math.random() - 1));

/** One of Flite's voices says a text in a quiet room. Raised, it is like the voice of somebody smaller. */
export async function say(text: string, voice = 'slt', raised = 1) {
  const wav = await flite('-voice', voice, '--setf', `duration_stretch=${1.1 * raised}`, '-t', text);
  const samples = Float32Array.from(
    { length: (wav.length - 44) >> 1 },
    (_, index) => wav.readInt16LE(44 + 2 * index) / 32768,
  );
  const spoken = resample(samples, (raised * wav.readUInt32LE(24)) / sampleRate);
  const room = noise(spoken.length / sampleRate + 1, 0.001);
  spoken.forEach((value, index) => (room[index + sampleRate / 2]! += value));
  return asTake(room);
}
