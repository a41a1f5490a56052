import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { words, type Word } from './index.ts';

const folder = '/cdn/qox/word/picture';

/** The address of a word's picture, an SVG; undefined for words without one. */
export const pictureOf = ({ picture }: Word) => picture && `${folder}/${picture}.svg`;

/** Loads the pictures of the bank's words. The full icon set is ten times as large, so it is not kept in memory. */
async function loadPictures() {
  const file = createRequire(import.meta.url).resolve('@iconify-json/fluent-emoji-flat/icons.json');
  const { icons, width, height } = JSON.parse(await readFile(file, 'utf8')) as {
    icons: Record<string, { body: string }>;
    width: number;
    height: number;
  };
  const svg = (body: string) =>
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${body}</svg>`;
  return new Map(words.flatMap(({ picture }) => (picture ? [[picture, svg(icons[picture]!.body)]] : [])));
}
let pictures: ReturnType<typeof loadPictures> | undefined;

export async function pictureRoutes(app: FastifyInstance) {
  app.get(`${folder}/:name.svg`, async (request: FastifyRequest<{ Params: { name: string } }>, reply) => {
    pictures ??= loadPictures();
    const picture = (await pictures).get(request.params.name);
    if (!picture) return reply.callNotFound();
    return reply.type('image/svg+xml').header('cache-control', 'public, max-age=604800').send(picture);
  });
}
