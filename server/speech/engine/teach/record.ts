/** Simulates a recording of each raised voice by the app, with a different room and microphone each time. */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { Mp3Encoder } from '@breezystack/lamejs';
import { MPEGDecoder } from 'mpg123-decoder';

const [, , work = '.', part = 0, parts = 1] = process.argv;
const takes = JSON.parse(readFileSync(`${work}/list.json`, 'utf8')) as { id: number }[];
mkdirSync(`${work}/coded`, { recursive: true });

let seed = 99 + 7 * Number(part);
const random = () => (seed = (seed * 48271) % 2147483647) / 2147483647;
const limit = (value: number) => Math.max(-32768, Math.min(32767, value));
const before = 4800;

/** Some microphones emphasise low sounds, others high ones. */
function colour(sound: Float32Array) {
  const share = 1 - Math.exp((-2 * Math.PI * 300 * 10 ** random()) / 16000);
  const [deep, high] = [10 ** ((10 * random() - 5) / 20), 10 ** ((10 * random() - 5) / 20)];
  let low = 0;
  return sound.map((value) => {
    low += share * (value - low);
    return deep * low + high * (value - low);
  });
}

/** Adds echoes from the walls. */
function echo(sound: Float32Array) {
  if (random() < 0.5) return sound;
  const loudness = 0.35 * random();
  const walls = Array.from({ length: 12 }, () => {
    const late = Math.round(30 + 1200 * random() ** 1.5);
    return { late, share: loudness * (random() < 0.5 ? -1 : 1) * Math.exp(-late / 500) };
  });
  return sound.map((value, at) =>
    walls.reduce((sum, { late, share }) => sum + share * (sound[at - late] ?? 0), value),
  );
}

const decoder = new MPEGDecoder();
await decoder.ready;
for (const { id } of takes.filter((_, index) => index % Number(parts) === Number(part))) {
  const bytes = readFileSync(`${work}/raised/${id}.raw`);
  const raised = new Int16Array(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + (bytes.length & ~1)));
  const padded = new Float32Array(raised.length + 2 * before);
  padded.set(raised, before);
  const voice = echo(colour(colour(padded)));
  const peak = voice.reduce((most, value) => Math.max(most, Math.abs(value)), 1);
  const gain = (32767 * 10 ** (-(1 + 17 * random()) / 20)) / peak;
  const level = 10 ** (-(35 + 30 * random()) / 20) * peak * gain;
  const tilt = random();
  let low = 0;
  const recorded = Int16Array.from(voice, (value) => {
    const white = 2 * random() - 1;
    low = 0.95 * low + 0.3 * white;
    return limit(gain * value + level * (tilt * white + (1 - tilt) * low));
  });
  const encoder = new Mp3Encoder(1, 16000, 16);
  const mp3 = Buffer.concat([Buffer.from(encoder.encodeBuffer(recorded)), Buffer.from(encoder.flush())]);
  const { channelData } = decoder.decode(new Uint8Array(mp3));
  await decoder.reset();
  writeFileSync(
    `${work}/coded/${id}.raw`,
    Int16Array.from(channelData[0]!, (value) => limit(32767 * value)),
  );
}
