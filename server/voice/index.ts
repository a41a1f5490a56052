import { createHash, randomUUID } from 'node:crypto';
import { mkdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { settings } from '../settings.ts';
import { isEnglish } from '../words/dictionary.ts';
import { findWord } from '../words/index.ts';
import { readChinese } from './chinese.ts';
import { record } from './recorder.ts';
import type { Script } from './studio.ts';

/** Part of the names of stored clips. Raise it when the studio's sound changes. */
const EDITION = 3;

const clipName = /^([a-z]+(?:[ '-][a-z]+)*?)(?:-(reading|definition|sentence|partofspeech|error))?\.mp3$/i;

/** Whether a spelling outside the bank is an English word. Visitors may request clips, so their number is limited. */
async function isWord(spelling: string) {
  const { soundsOf } = await import('../speech/dictionary.ts');
  return soundsOf(spelling) !== undefined || isEnglish(spelling);
}

const tenMinutes = 600_000;

/** The words of running games, with the time until which all requests for their clips are urgent. */
const inPlay = new Map<string, number>();

function play(spelling: string) {
  const now = Date.now();
  inPlay.delete(spelling);
  inPlay.set(spelling, now + tenMinutes);
  for (const [word, until] of inPlay) {
    if (until >= now) break; // all later entries are newer
    inPlay.delete(word);
  }
}

type Asker = 'game' | 'visitor';

interface Wish {
  script: Script;
  isUrgent: boolean;
}

async function wordScript(fileName: string, asker: Asker): Promise<Wish | undefined> {
  const [, asked = '', kind = ''] = clipName.exec(fileName) ?? [];
  const word = findWord(asked) ?? findWord(asked.toLowerCase());
  const spelling = word?.spelling ?? asked.toLowerCase();
  if (!word && !(await isWord(spelling))) return undefined;
  if (asker === 'game') play(spelling);
  const isUrgent = inPlay.has(spelling);
  const say = (pace: number, ...phrases: string[]) => ({
    script: { language: 'en' as const, phrases, pace },
    isUrgent,
  });

  switch (kind.toLowerCase()) {
    case '':
      return say(0.85, spelling);
    case 'reading':
      return say(0.85, spelling, spelling);
    case 'error': {
      // The voice says the names of letters, with a pause after each, only when colons separate them.
      const letters = spelling.match(/[a-z]/gi)?.join(': ');
      return say(0.85, `Sorry, the correct spelling is: ${letters}.`, spelling);
    }
    case 'definition':
      return word && say(0.9, word.definition);
    case 'sentence':
      return word && say(0.9, word.example);
    case 'partofspeech':
      return word && say(0.9, word.partOfSpeech);
  }
}

/**
 * The clip of a word by its file name. "apple.mp3" says the word, "apple-reading.mp3" says it twice for the player who
 * must spell it, and "apple-error.mp3" corrects a wrong answer. "-definition", "-sentence" and "-partofspeech" are
 * hints, which exist only for words of the bank. Returns undefined for any other name. Requests of games have priority
 * over those of visitors.
 */
export async function wordClip(fileName: string, asker: Asker = 'game') {
  const wish = await wordScript(fileName, asker);
  return wish && clip(wish);
}

/** The length of a clip in seconds, for which a game has to wait. */
export async function wordSeconds(fileName: string) {
  const wish = await wordScript(fileName, 'game');
  return wish && secondsOf(wish);
}

function textScript(text: string, language: Script['language'], isUrgent: boolean): Wish {
  const phrase = language === 'zh' ? readChinese(text) : text;
  return { script: { language, phrases: [phrase], pace: 0.9 }, isUrgent };
}

/** Speaks any text and returns the MP3. */
export const speech = (text: string, language: Script['language'], isUrgent = false) =>
  clip(textScript(text, language, isUrgent));

export const speechSeconds = (text: string, language: Script['language']) =>
  secondsOf(textScript(text, language, true));

/** The lengths by clip names. Games need them in every turn, and need not read the file each time. */
const lengths = new Map<string, number>();

async function secondsOf(wish: Wish) {
  const name = nameOf(wish.script);
  const seconds = lengths.get(name) ?? (await clip(wish)).length / 6000; // the bit rate is constant
  lengths.set(name, seconds);
  return seconds;
}

interface Job {
  isUrgent: boolean;
  mp3?: Promise<Buffer>;
}
const underWay = new Map<string, Job>();

const nameOf = (script: Script) =>
  createHash('sha256')
    .update(JSON.stringify([EDITION, script]))
    .digest('hex');

/** Each clip is made once and then stored on disk, under a name that depends only on its script. */
function clip({ script, isUrgent }: Wish): Promise<Buffer> {
  const name = nameOf(script);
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
  const draft = `${path}.${randomUUID()}`;
  try {
    await mkdir(join(path, '..'), { recursive: true });
    await writeFile(draft, mp3);
    await rename(draft, path);
  } catch (problem) {
    console.error('A clip is played, but was not kept:', String(problem));
    await rm(draft, { force: true }).catch(() => undefined);
  }
  return mp3;
}
