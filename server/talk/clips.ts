import { randomUUID } from 'node:crypto';
import type { FastifyInstance } from 'fastify';
import { speech } from '../voice/index.ts';
import { sendClip, type ClipRequest } from '../voice/routes.ts';

const folder = '/cdn/talk/';
/** The latest answers by the names of their audio files. */
const texts = new Map<string, string>();
const mostKept = 1000;

/**
 * The address of a text's recording, which is available for some time. It is created at once, so that the pupil does
 * not have to wait.
 */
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
