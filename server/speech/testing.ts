import { Mp3Encoder } from '@breezystack/lamejs';
import { flite } from '../voice/flite.ts';
import { asIntegers, noise, resample, sampleRate } from './sound.ts';

/** Encodes a recording for tests with the encoder of the app. Other encoders sound different at 16 kbit/s. */
export function asTake(sound: Float32Array) {
  const encoder = new Mp3Encoder(1, sampleRate, 16);
  return Buffer.concat([Buffer.from(encoder.encodeBuffer(asIntegers(sound))), Buffer.from(encoder.flush())]);
}

/** Speaks a text with a Flite voice in a quiet room. With `raised` above 1 it sounds like a child. */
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
