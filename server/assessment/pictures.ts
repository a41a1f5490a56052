import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { scenes, type Ground, type Scene } from './scenes.ts';

const folder = '/cdn/assessment';

export const scenePicture = ({ id }: Scene) => `${folder}/scene${id}.svg`;

const box = (colour: string, top = 0, height = 400) =>
  `<rect y="${top}" width="600" height="${height}" fill="${colour}"/>`;
const path = (colour: string, line: string) => `<path fill="${colour}" d="${line}"/>`;
const hills = (far: string, near: string) =>
  path(far, 'M0 200Q150 150 320 195T600 180V400H0Z') + path(near, 'M0 245Q200 205 380 240T600 230V400H0Z');

const grounds: Record<Ground, string> = {
  meadow: box('#bfe6fb') + hills('#a9d977', '#8fca5c'),
  snow:
    box('#cfe3f5') +
    path('#a9bdd3', 'M20 260L150 70L250 220L330 120L450 260Z') +
    path(
      '#fff',
      'M112 125L150 70L187 126L165 118L148 135L132 116ZM297 161L330 120L365 161L345 152L330 166L315 152Z',
    ) +
    hills('#e6f0fa', '#fbfdff'),
  rain: box('#aebccb') + hills('#86ad74', '#78a065'),
  night: box('#26335f') + hills('#2b4a4a', '#35603f'),
  beach: box('#bfe9fb') + box('#4fb3d9', 170) + path('#f6dfa4', 'M0 290Q220 240 420 275T600 255V400H0Z'),
  street: box('#cbe7f7') + box('#d9d4c9', 225) + box('#8b8f98', 250, 75) + box('#d9d4c9', 325),
  room: box('#fdeecb') + box('#e2b682', 265),
  table:
    box('#fff1cf') + path('#d99a5b', 'M40 190H560L600 400H0Z') + path('#e8b175', 'M60 190H540L572 375H28Z'),
};

async function draw({ ground, things }: Scene) {
  const file = createRequire(import.meta.url).resolve('@iconify-json/fluent-emoji-flat/icons.json');
  const { icons, width } = JSON.parse(await readFile(file, 'utf8')) as {
    icons: Record<string, { body: string }>;
    width: number;
  };
  const drawn = things
    .trim()
    .split('\n')
    .map((line) => {
      const [name = '', ...numbers] = line.trim().split(' ');
      const [x, foot, size] = numbers.map(Number) as [number, number, number];
      const place = `translate(${x - size / 2} ${foot - size}) scale(${size / width})`;
      return `<g transform="${place}">${icons[name]!.body}</g>`;
    });
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 600 400">${grounds[ground]}${drawn.join('')}</svg>`;
}

export async function scenePictureRoutes(app: FastifyInstance) {
  const drawn = new Map<Scene, Promise<string>>();
  app.get(`${folder}/:file`, async (request: FastifyRequest<{ Params: { file: string } }>, reply) => {
    const scene = scenes.find((one) => scenePicture(one).endsWith(`/${request.params.file}`));
    if (!scene) return reply.callNotFound();
    if (!drawn.has(scene)) drawn.set(scene, draw(scene));
    return reply
      .type('image/svg+xml')
      .header('cache-control', 'public, max-age=604800')
      .send(await drawn.get(scene));
  });
}
