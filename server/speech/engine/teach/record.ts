/** Records each voice in a room of its own, as the app does it, and beside that what the room sounded like. */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { Mp3Encoder } from '@breezystack/lamejs';
import { MPEGDecoder } from 'mpg123-decoder';

const [, , work = '.'] = process.argv;
const takes = JSON.parse(readFileSync(`${work}/list.json`, 'utf8')) as { id: number }[];
for (const folder of ['coded', 'room']) mkdirSync(`${work}/${folder}`, { recursive: true });

let seed = 99;
const random = () => (seed = (seed * 48271) % 2147483647) / 2147483647;
const limit = (value: number) => Math.max(-32768, Math.min(32767, value));
const before = 4800;

const decoder = new MPEGDecoder();
await decoder.ready;
for (const { id } of takes) {
  const bytes = readFileSync(`${work}/clean/${id}.raw`);
  const clean = new Int16Array(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + (bytes.length & ~1)));
  const peak = clean.reduce((most, value) => Math.max(most, Math.abs(value)), 1);
  const gain = (32767 * 10 ** (-(1 + 17 * random()) / 20)) / peak;
  const level = 10 ** (-(35 + 30 * random()) / 20) * peak * gain;
  const tilt = random();
  const recorded = new Int16Array(clean.length + 2 * before);
  const room = new Int16Array(recorded.length);
  let low = 0;
  for (let at = 0; at < recorded.length; at++) {
    const white = 2 * random() - 1;
    low = 0.95 * low + 0.3 * white;
    const speech = gain * (clean[at - before] ?? 0);
    const noise = level * (tilt * white + (1 - tilt) * low);
    recorded[at] = limit(speech + noise);
    room[at] = limit(speech + noise / 2);
  }
  const encoder = new Mp3Encoder(1, 16000, 16);
  const mp3 = Buffer.concat([Buffer.from(encoder.encodeBuffer(recorded)), Buffer.from(encoder.flush())]);
  const { channelData } = decoder.decode(new Uint8Array(mp3));
  await decoder.reset();
  writeFileSync(
    `${work}/coded/${id}.raw`,
    Int16Array.from(channelData[0]!, (value) => limit(32767 * value)),
  );
  writeFileSync(`${work}/room/${id}.raw`, room);
}
