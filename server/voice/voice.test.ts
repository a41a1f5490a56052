/*
 * Checks the path from a clip's file name to its MP3 by really speaking, with nothing mocked. The
 * tests call the voice functions directly, except the last, which goes through the HTTP routes.
 * They share one temporary cache folder and one set of voice threads, so later tests find the
 * clips of earlier ones.
 */
import { readdir, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import fastify from 'fastify';
import { afterAll, expect, test, vi } from 'vitest';
import { settings } from '../settings.ts';
import { words } from '../words/index.ts';
import { speech, wordClip } from './index.ts';
import { voiceRoutes } from './routes.ts';

// Speaking needs much processor time, which other tests may use as well.
vi.setConfig({ testTimeout: 30_000 });
// The voice code looks this folder up for each clip, so setting it after the imports is early
// enough.
settings.cache = join(tmpdir(), `voice-test-${process.pid}`);
afterAll(() => rm(settings.cache, { recursive: true, force: true }));

/**
 * 0xfff3 begins an MPEG-2 Layer III frame, which fits sample rates below 32 kHz.
 */
const isMp3 = (clip?: Buffer) => clip?.readUInt16BE(0) === 0xfff3 && clip.includes('LAME');
/**
 * At 48 kbps a second takes 48,000 / 8 = 6000 bytes, so 9000 bytes last 1.5 seconds.
 */
const secondsOf = (clip?: Buffer) => (clip?.length ?? 0) / 6000;

test.each([
  ['apple.mp3', 0.4, 1.2],
  ['apple-reading.mp3', 1.3, 2.9],
  ['apple-definition.mp3', 2, 8],
  ['apple-sentence.mp3', 1.5, 6],
  ['apple-partofspeech.mp3', 0.3, 1],
  ['apple-error.mp3', 4, 9],
  ["o'clock.mp3", 0.4, 1.5],
  ['ice cream.mp3', 0.4, 1.5],
  ['constructor.mp3', 0.4, 1.5],
  ['flibbertigibbet-error.mp3', 6, 15],
])('%s speaks for %f to %f seconds', async (fileName, shortest, longest) => {
  const clip = await wordClip(fileName);
  expect(clip).toSatisfy(isMp3);
  expect(secondsOf(clip)).toBeGreaterThan(shortest);
  expect(secondsOf(clip)).toBeLessThan(longest);
});

// "apple --help" fails because a letter must follow each separator, while "blorptuzzle" fits the
// pattern but is no known word.
test.each([
  '',
  '.mp3',
  'apple',
  'apple1.mp3',
  '-error.mp3',
  '../apple.mp3',
  '/etc/passwd',
  'apple.mp3\0',
  'apple --help.mp3',
  'flibbertigibbet-definition.mp3',
  'blorptuzzle.mp3',
])('there is no clip %j', async (fileName) => {
  expect(await wordClip(fileName)).toBeUndefined();
});

test('clips for games have priority over those for visitors', async () => {
  await Promise.all(['one', 'two', 'three'].map((text) => speech(text, 'en', true))); // starts all threads
  let served = 0;
  const wishes = words
    .slice(-10)
    .map(({ spelling }) => wordClip(`${spelling}-error.mp3`, 'visitor').then(() => served++));
  await wordClip('elephant-reading.mp3');
  await wordClip('elephant-definition.mp3', 'visitor'); // urgent too, because a game uses the word
  // With three clips made at a time in order of arrival, the eleventh would start only after eight
  // of the ten.
  expect(served).toBeLessThan(8);
  // Clips still being made would change the file count in a later test.
  await Promise.all(wishes);
});

test('Chinese is spoken too', async () => {
  const clip = await speech('请拼写这个单词', 'zh');
  expect(clip).toSatisfy(isMp3);
  expect(secondsOf(clip)).toBeGreaterThan(1);
});

test('parallel requests share one clip, which is stored', async () => {
  const folder = join(settings.cache, 'voice');
  const before = (await readdir(folder)).length;
  const [first, second] = await Promise.all([speech('Good morning.', 'en'), speech('Good morning.', 'en')]);
  expect(second).toBe(first);
  expect(await readdir(folder)).toHaveLength(before + 1);
  // The finished job is forgotten, so this comes from disk as an equal but different Buffer.
  expect(await speech('Good morning.', 'en')).toEqual(first);
});

test('clips can be requested as a whole or in parts', async () => {
  const app = fastify().register(voiceRoutes);
  const get = (file: string, range?: string) =>
    app.inject({ url: `/cdn/qox/word/alvoice/${file}`, headers: range ? { range } : {} });

  const whole = await get('apple.mp3');
  expect(whole.headers).toMatchObject({ 'content-type': 'audio/mpeg', 'accept-ranges': 'bytes' });
  const size = whole.rawPayload.length;

  const parts = [
    ['bytes=0-1', 0, 2],
    ['bytes=100-', 100, size],
    ['bytes=-10', size - 10, size],
    [`bytes=5-${size + 5}`, 5, size],
  ] as const;
  // The end is exclusive: 0 and 2 stand for the header "bytes 0-1".
  for (const [range, start, end] of parts) {
    const part = await get('apple.mp3', range);
    expect(part.statusCode).toBe(206);
    expect(part.headers['content-range']).toBe(`bytes ${start}-${end - 1}/${size}`);
    expect(part.rawPayload).toEqual(whole.rawPayload.subarray(start, end));
  }
  expect((await get('apple.mp3', `bytes=${size}-`)).statusCode).toBe(416);
  expect((await get('..%2F..%2Fpackage.json')).statusCode).toBe(404);
});
