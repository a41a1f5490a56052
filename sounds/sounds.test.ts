/*
 * Compares the packed MP3 files with the names that the app's sources use, then checks their
 * format and total size. Paths are relative, so the tests must run from the project root.
 */
import { readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { allWords } from '../src/learning/roots/words.ts';

const filesIn = (folder: string) =>
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath, entry.name));

/**
 * Read once for both tests. Keys look like the addresses in the sources:
 * "/static/mp3/aichat/yes.mp3".
 */
const packed = new Map(
  filesIn('public/static/mp3').map((path) => [path.replace('public', ''), readFileSync(path)]),
);

test('every packed sound that the app uses exists', () => {
  const sources = filesIn('src').filter((path) => /\.(ts|vue)$/.test(path));
  // The pattern matches neither hyphens nor template placeholders, so names built from parts must
  // be added by hand below.
  const named = sources.flatMap(
    (path) => readFileSync(path, 'utf8').match(/\/static\/mp3\/[\w/]+\.mp3/g) ?? [],
  );
  // One example for each family of names that the app builds at run time.
  named.push(
    ...['letter26/last-Q', 'game/success_05', 'aichat/maybe', 'roots/uni'].map(
      (name) => `/static/mp3/${name}.mp3`,
    ),
    ...allWords.flatMap(({ word }) =>
      ['define', 'sentence'].map((part) => `/static/mp3/roots/${word}-${part}.mp3`),
    ),
  );
  expect(named.filter((path) => !packed.has(path))).toEqual([]);
});

test('packed sounds are MP3 files with an info frame, and small enough for a phone', () => {
  const broken = [...packed].filter(([, mp3]) => mp3[0] !== 0xff || !mp3.subarray(0, 40).includes('Info'));
  expect(broken.map(([path]) => path)).toEqual([]);
  // The limit is for all files together, not for each one.
  const bytes = [...packed.values()].reduce((sum, mp3) => sum + mp3.length, 0);
  expect(bytes).toBeLessThan(4_000_000);
});
