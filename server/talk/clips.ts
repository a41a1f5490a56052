import { randomUUID } from 'node:crypto';
import type { FastifyInstance } from 'fastify';
import { speech } from '../voice/index.ts';
import { sendClip, type ClipRequest } from '../voice/routes.ts';

const folder = '/cdn/talk/';
/** What was answered lately, by the names of its clips. */
const texts = new Map<string, string>();
const mostKept = 1000;

/** Where a text can be heard for some time. It is spoken at once, so that nobody waits for it later. */
export function clipOf(text: string) {
  const name = `${randomUUID()}.mp3`;
  texts.set(name, text);
  if (texts.size > mostKept) texts.delete(texts.keys().next().value!);
  speech(text, 'en', true).catch((problem) => console.error('An answer could not be spoken:', problem));
  return folder + name;
}

export async function talkClipRoutes(app: FastifyInstance) {
  app.get(`${folder}:file`, async (request: ClipRequest, reply) => {
    const text = texts.get(request.params.file);
    return sendClip(text ? await speech(text, 'en', true) : undefined, request, reply);
  });
}
