import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { inject, onTestFinished } from 'vitest';
import { flite } from '../../server/voice/flite.ts';

const header = 44;

/** A text spoken by one of Flite's voices, with a second of silence before and after it. */
async function spoken(text: string, voice: string) {
  const wav = await flite('-voice', voice, '-t', text);
  const silence = Buffer.alloc(wav.readUInt32LE(28));
  const sound = Buffer.concat([wav.subarray(0, header), silence, wav.subarray(header), silence]);
  sound.writeUInt32LE(sound.length - 8, 4);
  sound.writeUInt32LE(sound.length - header, 40);
  return sound;
}

/** A browser with a fake microphone. Each recording contains the last text given to `say`. */
export async function browserWithMicrophone(...more: string[]) {
  const folder = await mkdtemp(join(tmpdir(), 'voice-'));
  const file = join(folder, 'voice.wav');
  const say = async (text: string, voice = 'slt') => writeFile(file, await spoken(text, voice));
  await say('');
  const browser = await chromium.launch({
    executablePath: inject('browser'),
    args: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-audio-capture=${file}%noloop`,
      '--autoplay-policy=no-user-gesture-required',
      ...more,
    ],
  });
  onTestFinished(async () => {
    await browser.close();
    await rm(folder, { recursive: true });
  });
  return { browser, say };
}
