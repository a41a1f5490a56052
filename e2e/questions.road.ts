import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { expect, inject, onTestFinished, test } from 'vitest';
import { flite } from '../server/voice/flite.ts';
import { findWord } from '../server/words/index.ts';
import { answerAbout } from '../server/words/questions.ts';
import { player } from './support/player.ts';
import { phone } from './support/road.ts';
import { startServer } from './support/server.ts';

const mode = 'roda|训练模式';

/** Somebody speaks into a microphone, takes a breath first, and then says nothing more for a long time. */
async function speak(text: string) {
  const wav = await flite('-voice', 'rms', '-t', text);
  const [header, sound] = [wav.subarray(0, 44), wav.subarray(44)];
  const second = Buffer.alloc(header.readUInt32LE(28));
  const spoken = Buffer.concat([header, second, sound, ...Array<Buffer>(20).fill(second)]);
  spoken.writeUInt32LE(spoken.length - 8, 4);
  spoken.writeUInt32LE(spoken.length - 44, 40);
  return spoken;
}

test('a pupil asks aloud what a hidden word is, and hears the right answer', async () => {
  const question = 'is it an animal';
  const folder = await mkdtemp(join(tmpdir(), 'microphone-'));
  const voice = join(folder, 'question.wav');
  await writeFile(voice, await speak(question));
  const server = await startServer({ gameSpeed: 2 });
  const browser = await chromium.launch({
    executablePath: inject('browser'),
    args: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-audio-capture=${voice}`,
    ],
  });
  onTestFinished(async () => {
    await browser.close();
    await server.stop();
    await rm(folder, { recursive: true });
  });

  const { page, screen, keyboard, table, tap, createRoom, enter } = await player(
    '13900000001',
    server.address,
    'nwwd',
    (options) => browser.newPage({ viewport: phone, hasTouch: true, ...options }),
  );
  await enter(await createRoom({ matchType: 'nwwd', game_mode: mode, people_num: 2, type_id: 4001 }), mode);
  await tap('Start');
  await screen.getByRole('button', { name: '抢答', disabled: false }).tap();

  const answer = page.waitForRequest('**/aichat/*.mp3');
  await tap('Speech');
  await screen.getByText('提问中').first().waitFor();
  await page.waitForTimeout(3000);
  await tap('Speech');
  const word = findWord(table()._word!)!;
  expect((await answer).url()).toContain(`/${answerAbout(word, question)}.mp3`);

  await keyboard.waitFor();
  await page.keyboard.type(word.spelling);
  await screen.getByText('正确：1').waitFor();
});
