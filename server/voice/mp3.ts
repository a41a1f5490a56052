import { createMp3Encoder } from 'wasm-media-encoders';

const ENCODER_DELAY = 576;

const encoder = await createMp3Encoder();

/**
 * Mono MP3 of constant bit rate. The leading info frame tells players how many samples the encoder added
 * before and after the sound: they skip them, so clips start at once and loops close without a gap.
 */
export function encodeMp3(samples: Float32Array, sampleRate: number, kbps = 64): Buffer {
  const format = { channels: 1, sampleRate, outputSampleRate: sampleRate, bitrate: kbps };
  encoder.configure(format as Parameters<typeof encoder.configure>[0]);
  const start = Buffer.from(encoder.encode([samples])); // the encoder overwrites what it gave
  const sound = Buffer.concat([start, encoder.finalize()]);

  const isMpeg1 = sampleRate >= 32000;
  const samplesPerFrame = isMpeg1 ? 1152 : 576;
  const frameBytes = Math.floor((samplesPerFrame / 8) * ((kbps * 1000) / sampleRate));
  let frames = 0;
  for (let at = 0; at < sound.length; frames++) {
    const hasPadding = (sound[at + 2]! & 0x02) !== 0;
    at += frameBytes + (hasPadding ? 1 : 0);
  }

  const info = Buffer.alloc(frameBytes);
  sound.copy(info, 0, 0, 4);
  info[2]! &= ~0x02;
  const record = 4 + (isMpeg1 ? 17 : 9);
  info.write('Info', record);
  info.writeUInt32BE(0b11, record + 4); // which of the optional numbers are given: the next two
  info.writeUInt32BE(frames, record + 8);
  info.writeUInt32BE(info.length + sound.length, record + 12);
  info.write('LAME3.100', record + 16);
  const addedAtEnd = frames * samplesPerFrame - ENCODER_DELAY - samples.length;
  info.writeUIntBE((ENCODER_DELAY << 12) | addedAtEnd, record + 37, 3);
  return Buffer.concat([info, sound]);
}
