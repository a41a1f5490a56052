import { execFileSync } from 'node:child_process';
import { setTimeout as sleep } from 'node:timers/promises';
import { deskOf } from './desk.ts';
import { callerOf, pupil } from './pupil.ts';
import { startServer } from './server.ts';

const speed = { gameSpeed: 1 };

/** Logs in with a new phone number, which creates an account. */
async function newcomer(phone: string, server: string) {
  const ask = callerOf(server);
  await ask('sendSmsCode', { phone });
  const { token } = await ask('appLogin', {
    phone,
    login_type: 'code',
    sms_code: await deskOf(server).read(`sms?phone=${phone}`),
  });
  return callerOf(server, token);
}

type Ask = Awaited<ReturnType<typeof newcomer>>;

/** Has a recorded word scored, as a page of the classroom does. Returns the milliseconds that this takes. */
async function readAloud(ask: Ask, mp3: Buffer) {
  await ask('create_words_review', { words: 'apple' });
  const from = performance.now();
  const audio_data = await ask('ajax_save_mp3', { base64: mp3.toString('base64') });
  await ask('word_test', { word: 'apple', audio_data });
  return performance.now() - from;
}

/** Measures the server's memory when idle, and how long pupils wait when all of them speak at the same time. */
export async function serverFigures() {
  const server = await startServer(speed);
  try {
    await sleep(10_000);
    const memory = Number(execFileSync('ps', ['-o', 'rss=', '-p', String(server.pid)])) / 1024;
    const from = performance.now();
    const clip = await fetch(`${server.address}/cdn/qox/word/alvoice/apple.mp3`);
    const mp3 = Buffer.from(await clip.arrayBuffer());
    const firstWord = performance.now() - from;
    const { ask } = await pupil('13900000003', server.address);
    const firstReading = await readAloud(ask, mp3);
    const pupils = await Promise.all(
      Array.from({ length: 40 }, (_, index) => newcomer(String(15500000000 + index), server.address)),
    );
    const readings = await Promise.all(pupils.map((one) => readAloud(one, mp3)));
    return [memory, firstWord, firstReading, Math.max(...readings)];
  } finally {
    await server.stop();
  }
}
