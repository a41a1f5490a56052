import { createMp3Encoder } from 'wasm-media-encoders';

const ENCODER_DELAY = 576;

const encoder = await createMp3Encoder();

/**
 * Encodes a mono MP3 with a constant bit rate. The info frame at its start tells audio players how many samples the
 * encoder has added before and after the sound. They skip these, so that clips start at once and loops have no gap.
 */
export function encodeMp3(samples: Float32Array, sampleRate: number, kbps = 64): Buffer {
  const format = { channels: 1, sampleRate, outputSampleRate: sampleRate, bitrate: kbps };
  encoder.configure(format as Parameters<typeof encoder.configure>[0]);
  const start = Buffer.from(encoder.encode([samples])); // a copy, because the encoder reuses its buffer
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
  info.writeUInt32BE(0b11, record + 4); // flags for the optional numbers: the next two are present
  info.writeUInt32BE(frames, record + 8);
  info.writeUInt32BE(info.length + sound.length, record + 12);
  info.write('LAME3.100', record + 16);
  const addedAtEnd = frames * samplesPerFrame - ENCODER_DELAY - samples.length;
  info.writeUIntBE((ENCODER_DELAY << 12) | addedAtEnd, record + 37, 3);
  return Buffer.concat([info, sound]);
}
