import { createHash, randomUUID } from 'node:crypto';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { settings } from '../settings.ts';
import { findWord } from '../words/index.ts';
import { record } from './recorder.ts';
import type { Script } from './studio.ts';

/** Part of the names of kept clips: raise it when the studio's sound changes. */
const EDITION = 1;

const clipName = /^([a-z]+(?:['-][a-z]+)*?)(?:-(reading|definition|sentence|partofspeech|error))?\.mp3$/i;
const LONGEST_WORD = 45;

/**
 * The clip of a word by its file name: "apple.mp3" says the word, "apple-reading.mp3" says it twice for the
 * one who must spell it, "apple-error.mp3" corrects a wrong answer; "-definition", "-sentence" and
 * "-partofspeech" are hints, which only the words of the bank have. Nothing for any other name.
 */
export async function wordClip(fileName: string): Promise<Buffer | undefined> {
  const [, spelling = '', kind = ''] = clipName.exec(fileName) ?? [];
  if (!spelling || spelling.length > LONGEST_WORD) return undefined;
  const word = findWord(spelling) ?? findWord(spelling.toLowerCase());

  switch (kind.toLowerCase()) {
    case '':
      return clip({ language: 'en', phrases: [spelling], pace: 0.85 });
    case 'reading':
      return clip({ language: 'en', phrases: [spelling, spelling], pace: 0.85 });
    case 'error': {
      // The voice names letters, and rests after each, only where colons stand between them.
      const letters = spelling.match(/[a-z]/gi)?.join(': ');
      return clip({
        language: 'en',
        phrases: [`Sorry, the correct spelling is: ${letters}.`, spelling],
        pace: 0.85,
      });
    }
    case 'definition':
      return word && speech(word.definition, 'en');
    case 'sentence':
      return word && speech(word.example, 'en');
    case 'partofspeech':
      return word && speech(word.partOfSpeech, 'en');
  }
}

/** Any text, spoken as MP3. The bit rate is constant: 6000 bytes are a second. */
export function speech(text: string, language: Script['language']): Promise<Buffer> {
  return clip({ language, phrases: [text], pace: 0.9 });
}

const underWay = new Map<string, Promise<Buffer>>();

/** Each clip is made once, then kept on disk under a name that only its script decides. */
function clip(script: Script): Promise<Buffer> {
  const name = createHash('sha256')
    .update(JSON.stringify([EDITION, script]))
    .digest('hex');
  let job = underWay.get(name);
  if (!job) {
    job = keptOrNew(join(settings.cache, 'voice', `${name}.mp3`), script).finally(() =>
      underWay.delete(name),
    );
    underWay.set(name, job);
  }
  return job;
}

async function keptOrNew(path: string, script: Script): Promise<Buffer> {
  const kept = await readFile(path).catch(() => undefined);
  if (kept) return kept;
  const mp3 = await record(script);
  await mkdir(join(path, '..'), { recursive: true });
  const draft = `${path}.${randomUUID()}`;
  await writeFile(draft, mp3);
  await rename(draft, path);
  return mp3;
}
