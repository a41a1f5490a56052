import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { wordClip } from './index.ts';

export type ClipRequest = FastifyRequest<{ Params: { file: string } }>;

export async function voiceRoutes(app: FastifyInstance) {
  app.get('/cdn/qox/word/alvoice/:file', async (request: ClipRequest, reply) =>
    sendClip(await wordClip(request.params.file, 'visitor'), request, reply),
  );
  /** Recordings for trying out a device: "apple1.mp3" says "apple". */
  app.get('/cdn/audio/lexicon/0/:file', async (request: ClipRequest, reply) =>
    sendClip(await wordClip(request.params.file.replace(/\d\.mp3$/, '.mp3'), 'visitor'), request, reply),
  );
}

/** Sends a clip, or the part of it that the audio player requests. */
export function sendClip(clip: Buffer | undefined, request: FastifyRequest, reply: FastifyReply) {
  if (!clip) return reply.callNotFound();

  reply.type('audio/mpeg').header('cache-control', 'public, max-age=604800').header('accept-ranges', 'bytes');
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(request.headers.range ?? '') ?? [];
  if (!from && !to) return reply.send(clip);

  // Safari plays clips only from servers that support ranges: "2-5", "2-", or "-5" for the last five bytes.
  const start = from ? Number(from) : Math.max(0, clip.length - Number(to));
  const end = from && to ? Math.min(Number(to), clip.length - 1) : clip.length - 1;
  if (start > end) return reply.code(416).header('content-range', `bytes */${clip.length}`).send();
  return reply
    .code(206)
    .header('content-range', `bytes ${start}-${end}/${clip.length}`)
    .send(clip.subarray(start, end + 1));
}
