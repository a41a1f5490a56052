import { MPEGDecoder } from 'mpg123-decoder';
import { takeOrders } from '../thread.ts';
import { startEngine } from './engine/engine.ts';
import { describeLanguage } from './language.ts';

const sampleRate = 16000;

/** Each new sample is the mean of the old ones that it takes the place of. */
function resample(sound: Float32Array, from: number) {
  const step = from / sampleRate;
  return Int16Array.from({ length: Math.floor(sound.length / step) }, (_, index) => {
    const start = Math.floor(index * step);
    const part = sound.subarray(start, Math.max(start + 1, Math.floor((index + 1) * step)));
    return (32767 * part.reduce((sum, value) => sum + value, 0)) / part.length;
  });
}

const decoder = new MPEGDecoder();

async function decode(mp3: Uint8Array) {
  await decoder.ready;
  const { channelData, samplesDecoded, sampleRate: from } = decoder.decode(mp3);
  await decoder.reset();
  if (samplesDecoded === 0) throw new Error('This is no MP3 recording.');
  return resample(channelData[0]!, from);
}

const engine = startEngine(describeLanguage());

takeOrders(async (mp3: Uint8Array) => (await engine)(await decode(mp3)).join(' '));
