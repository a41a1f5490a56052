import { createHash, randomUUID } from 'node:crypto';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { settings } from '../settings.ts';
import { isEnglish } from '../words/dictionary.ts';
import { findWord } from '../words/index.ts';
import { readChinese } from './chinese.ts';
import { record } from './recorder.ts';
import type { Script } from './studio.ts';

/** Part of the names of kept clips: raise it when the studio's sound changes. */
const EDITION = 3;

const clipName = /^([a-z]+(?:[ '-][a-z]+)*?)(?:-(reading|definition|sentence|partofspeech|error))?\.mp3$/i;

/** Whether English has a word that the bank lacks. Anybody may ask for clips, but not for endless new ones. */
async function isWord(spelling: string) {
  const { dictionary } = await import('cmu-pronouncing-dictionary');
  return Object.hasOwn(dictionary, spelling) || isEnglish(spelling);
}

const tenMinutes = 600_000;

/** Words that games have lately asked for, and until when their clips go first, whoever wants them. */
const inPlay = new Map<string, number>();

function play(spelling: string) {
  const now = Date.now();
  for (const [word, until] of inPlay) if (until < now) inPlay.delete(word);
  inPlay.set(spelling, now + tenMinutes);
}

/**
 * The clip of a word by its file name: "apple.mp3" says the word, "apple-reading.mp3" says it twice for the
 * one who must spell it, "apple-error.mp3" corrects a wrong answer; "-definition", "-sentence" and
 * "-partofspeech" are hints, which only the words of the bank have. Nothing for any other name.
 * What games want goes before the wishes of visitors.
 */
export async function wordClip(
  fileName: string,
  asker: 'game' | 'visitor' = 'game',
): Promise<Buffer | undefined> {
  const [, asked = '', kind = ''] = clipName.exec(fileName) ?? [];
  const word = findWord(asked) ?? findWord(asked.toLowerCase());
  const spelling = word?.spelling ?? asked.toLowerCase();
  if (!word && !(await isWord(spelling))) return undefined;
  if (asker === 'game') play(spelling);
  const isUrgent = inPlay.has(spelling);
  const say = (text: string) => clip({ language: 'en', phrases: [text], pace: 0.9 }, isUrgent);

  switch (kind.toLowerCase()) {
    case '':
      return clip({ language: 'en', phrases: [spelling], pace: 0.85 }, isUrgent);
    case 'reading':
      return clip({ language: 'en', phrases: [spelling, spelling], pace: 0.85 }, isUrgent);
    case 'error': {
      // The voice names letters, and rests after each, only where colons stand between them.
      const letters = spelling.match(/[a-z]/gi)?.join(': ');
      const phrases = [`Sorry, the correct spelling is: ${letters}.`, spelling];
      return clip({ language: 'en', phrases, pace: 0.85 }, isUrgent);
    }
    case 'definition':
      return word && say(word.definition);
    case 'sentence':
      return word && say(word.example);
    case 'partofspeech':
      return word && say(word.partOfSpeech);
  }
}

/** Any text, spoken as MP3. The bit rate is constant: 6000 bytes are a second. */
export function speech(text: string, language: Script['language'], isUrgent = false): Promise<Buffer> {
  const phrase = language === 'zh' ? readChinese(text) : text;
  return clip({ language, phrases: [phrase], pace: 0.9 }, isUrgent);
}

interface Job {
  isUrgent: boolean;
  mp3?: Promise<Buffer>;
}
const underWay = new Map<string, Job>();

/** Each clip is made once, then kept on disk under a name that only its script decides. */
function clip(script: Script, isUrgent: boolean): Promise<Buffer> {
  const name = createHash('sha256')
    .update(JSON.stringify([EDITION, script]))
    .digest('hex');
  const job = underWay.get(name) ?? { isUrgent };
  job.isUrgent ||= isUrgent;
  job.mp3 ??= keptOrNew(join(settings.cache, 'voice', `${name}.mp3`), script, job).finally(() =>
    underWay.delete(name),
  );
  underWay.set(name, job);
  return job.mp3;
}

async function keptOrNew(path: string, script: Script, job: Job): Promise<Buffer> {
  const kept = await readFile(path).catch(() => undefined);
  if (kept) return kept;
  const mp3 = await record(script, job);
  await mkdir(join(path, '..'), { recursive: true });
  const draft = `${path}.${randomUUID()}`;
  await writeFile(draft, mp3);
  await rename(draft, path);
  return mp3;
}
