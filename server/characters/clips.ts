import type { FastifyInstance } from 'fastify';
import { speech, speechSeconds } from '../voice/index.ts';
import { sendClip, type ClipRequest } from '../voice/routes.ts';
import { soundWords, splitCharacters, type Entry } from './tables.ts';

/**
 * The texts of the clips for a character or a word: its sound, its meaning, an example, and the right answer, which is
 * played when no player knew it.
 */
const scripts = {
  pinyin: ({ text }: Entry) => text,
  definition: ({ definition }: Entry) => definition,
  sentence: ({ sentence }: Entry) => sentence,
  error: ({ text, sentence }: Entry) => `正确答案是：${text}。${sentence}`,
};
export type CharacterClip = keyof typeof scripts;

const folder = '/cdn/characters';
const byText = new Map([...splitCharacters, ...soundWords].map((entry) => [entry.text, entry]));

export const clipUrl = ({ text }: Entry, kind: CharacterClip) => `${folder}/${text}-${kind}.mp3`;

const characterClip = (entry: Entry, kind: CharacterClip) => speech(scripts[kind](entry), 'zh', true);

export const characterSeconds = (entry: Entry, kind: CharacterClip) =>
  speechSeconds(scripts[kind](entry), 'zh');

export async function characterRoutes(app: FastifyInstance) {
  app.get(`${folder}/:file`, async (request: ClipRequest, reply) => {
    const [, text = '', kind = ''] = /^(.+)-([a-z]+)\.mp3$/.exec(request.params.file) ?? [];
    const entry = byText.get(text);
    const clip = entry && Object.hasOwn(scripts, kind) && (await characterClip(entry, kind as CharacterClip));
    return sendClip(clip || undefined, request, reply);
  });
}
