import { mkdir } from 'node:fs/promises';
import fastifyStatic from '@fastify/static';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { accountOf } from '../accounts/accounts.ts';
import { Refusal } from '../http/handlers.ts';
import { keepFile, uploadAddress, uploadFolder } from './files.ts';
import { takeRoom } from './measure.ts';
import { pictureType } from './pictures.ts';

const largest = 12 * 1024 * 1024;

/** Valid folder names. They cannot lead out of the upload folder. */
const folderNames = /^([\w-]{1,40}\/){1,8}$/;

const refuse = (msg: string, code = 400) => ({ code, msg, data: null });

async function store(form: FormData, owner: number) {
  const folder = String(form.get('filePath') ?? '').replace(/\/?$/, '/');
  if (!folderNames.test(folder)) return refuse('图片保存位置不正确');
  const file = form.get('file');
  const bytes = Buffer.from(file instanceof Blob ? await file.arrayBuffer() : new ArrayBuffer(0));
  const type = pictureType(bytes);
  if (!type) return refuse('请选择 JPG、PNG、GIF 或 WebP 图片');
  takeRoom(owner, bytes.length);
  return { code: 200, msg: '', data: await keepFile(folder, bytes, type) };
}

/**
 * Reads an upload to its end, because browsers read no response before they have sent everything. Undefined if
 * there are too many bytes.
 */
async function readBytes(body: AsyncIterable<Buffer>, most: number) {
  const parts: Buffer[] = [];
  let size = 0;
  for await (const part of body) {
    size += part.length;
    if (size <= most) parts.push(part);
  }
  return size <= most ? Buffer.concat(parts) : undefined;
}

/**
 * An upload counts towards the limit until it is complete or aborted, because an endless one needs memory too.
 */
async function takeRoomFor({ headers }: FastifyRequest, body: AsyncIterable<Buffer>) {
  const { id } = accountOf(headers.authorization)!.info;
  try {
    return takeRoom(id, Math.min(largest, Number(headers['content-length']) || largest));
  } catch (refusal) {
    await readBytes(body, 0);
    throw refusal;
  }
}

async function readForm(request: FastifyRequest, body: AsyncIterable<Buffer>) {
  const giveBack = await takeRoomFor(request, body);
  try {
    const bytes = await readBytes(body, largest);
    if (!bytes) throw new Refusal('图片太大，请换一张');
    const headers = { 'content-type': request.headers['content-type']! };
    return await new Response(bytes, { headers }).formData();
  } finally {
    giveBack();
  }
}

/**
 * Stores the pictures that logged-in users upload, and serves all stored files to everyone who knows their
 * paths.
 */
export async function openUploads(app: FastifyInstance) {
  await mkdir(uploadFolder(), { recursive: true });
  await app.register(fastifyStatic, {
    root: uploadFolder(),
    prefix: uploadAddress,
    decorateReply: false,
    index: false,
    setHeaders: (reply) => reply.setHeader('x-content-type-options', 'nosniff'),
  });

  await app.register(async (uploads) => {
    uploads.addHook('onRequest', async ({ headers }, reply) => {
      if (!accountOf(headers.authorization)) return reply.send(refuse('请先登录', 401));
    });
    uploads.addContentTypeParser('multipart/form-data', readForm);
    uploads.setErrorHandler((problem, _, reply) => {
      if (problem instanceof Refusal) return reply.code(200).send(refuse(problem.message));
      console.error('An upload failed:', problem);
      return reply.code(200).send(refuse('上传失败，请重试'));
    });
    uploads.post('/servers/applets/upload/uploadFileAliOss', async ({ headers, body }) =>
      store(body instanceof FormData ? body : new FormData(), accountOf(headers.authorization)!.info.id),
    );
  });
}
