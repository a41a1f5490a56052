import { MPEGDecoder } from 'mpg123-decoder';

export const sampleRate = 16000;

/** Noise that is the same on every call. */
export function noise(seconds: number, loudness: number) {
  let state = 1;
  const next = () => (state = (state * 48271) % 2147483647) / 2147483647;
  return Float32Array.from({ length: seconds * sampleRate }, () => loudness * (2 * next() - 1));
}

/** Changes the playback speed by the factor `step`. Each new sample is a weighted average of the nearest old ones. */
export function resample(sound: Float32Array, step: number) {
  const reach = Math.max(1, step);
  return Float32Array.from({ length: Math.floor(sound.length / step) }, (_, index) => {
    const centre = index * step;
    const last = Math.min(sound.length - 1, centre + reach);
    let sum = 0;
    let weights = 0;
    for (let at = Math.max(0, Math.ceil(centre - reach)); at <= last; at++) {
      const weight = 1 - Math.abs(at - centre) / reach;
      sum += weight * sound[at]!;
      weights += weight;
    }
    return sum / weights;
  });
}

/**
 * Decodes an MP3 recording piece by piece into samples from -1 to 1, at the engine's 16,000 samples a second. The
 * decoder remembers earlier pieces, so each recording needs its own.
 */
export async function openDecoder() {
  const decoder = new MPEGDecoder();
  await decoder.ready;
  return {
    add(mp3: Uint8Array) {
      const { channelData, samplesDecoded, sampleRate: from } = decoder.decode(mp3);
      return samplesDecoded === 0 ? new Float32Array() : resample(channelData[0]!, from / sampleRate);
    },
    close: () => decoder.free(),
  };
}

/** The maximum length of a recording in seconds. The app records slightly less. */
export const longestTake = 70;

export function join(...parts: Float32Array[]) {
  const whole = new Float32Array(parts.reduce((sum, { length }) => sum + length, 0));
  let at = 0;
  for (const part of parts) {
    whole.set(part, at);
    at += part.length;
  }
  return whole;
}

/** Bytes that are decoded at a time: fifteen seconds of the app's recordings. */
const portion = 30_000;

/**
 * Decodes a recording up to a maximum length. A small low-bitrate file can contain an hour of sound, which would block
 * other requests.
 */
export async function decode(mp3: Uint8Array, seconds = longestTake) {
  const decoder = await openDecoder();
  let sound = new Float32Array();
  for (let at = 0; at < mp3.length && sound.length < seconds * sampleRate; at += portion)
    sound = join(sound, decoder.add(mp3.subarray(at, at + portion)));
  decoder.close();
  if (sound.length === 0) throw new Error('This is no MP3 recording.');
  return sound.subarray(0, seconds * sampleRate);
}

/** The loudness of each hundredth of a second. */
const moment = sampleRate / 100;
export const loudnessOf = (sound: Float32Array) =>
  Array.from({ length: Math.floor(sound.length / moment) }, (_, index) =>
    Math.hypot(...sound.subarray(index * moment, (index + 1) * moment)),
  );

/** The part of a recording with speech and a little silence around it, at a standard loudness. */
export function speechIn(sound: Float32Array) {
  const loudness = loudnessOf(sound);
  const sorted = loudness.toSorted((one, other) => one - other);
  const loudest = sorted.at(-10) ?? 0; // a word lasts longer than a knock
  const quiet = sorted[Math.floor(sorted.length / 10)] ?? 0;
  const isVoice = (value: number) => value > Math.max(loudest / 10, Math.sqrt(loudest * quiet));
  const margin = sampleRate / 4;
  const speech = sound.subarray(
    Math.max(0, loudness.findIndex(isVoice) * moment - margin),
    (loudness.findLastIndex(isVoice) + 1) * moment + margin,
  );
  const average = Math.sqrt(speech.reduce((sum, value) => sum + value * value, 0) / speech.length);
  return speech.map((value) => (value * 0.03) / (average || 1));
}

export const asIntegers = (sound: Float32Array) => Int16Array.from(sound, (value) => 32767 * value);
