import { createHash } from 'node:crypto';
import type { Subject } from '../assessment/subjects.ts';
import { listen, type Answer } from './answers.ts';
import { markAnswer } from './marks.ts';
import { write } from './sentences.ts';

/** Recognised recordings by hash. The same recording is sent again to be marked, and need not be recognised twice. */
const takes = new Map<string, Promise<Answer>>();
const mostKept = 200;

async function listenTo(mp3: Uint8Array) {
  const ear = await listen('talk');
  try {
    await ear.add(mp3);
    return await ear.end();
  } finally {
    ear.close();
  }
}

function hear(mp3: Uint8Array) {
  const hash = createHash('sha256').update(mp3).digest('hex');
  const take = takes.get(hash) ?? listenTo(mp3);
  takes.set(hash, take);
  take.catch(() => takes.delete(hash));
  if (takes.size > mostKept) takes.delete(takes.keys().next().value!);
  return take;
}

/** The text of free speech; empty without a voice. */
export const transcribe = async (mp3: Uint8Array) => write((await hear(mp3)).heard);

/** The marks of a dictated recording: how it sounded, and how well it fits the subject. */
export const markDictation = async (mp3: Uint8Array, subject: Subject) =>
  markAnswer(await hear(mp3), subject);
