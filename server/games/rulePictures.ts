import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { playable } from '../rooms/games/index.ts';

const folder = '/cdn/games/rules';

/** The address of the picture for a step of a game's rules: a file, or a drawing that follows the game's `pictures`. */
export const rulePicture = (alias: keyof typeof playable, step: number) =>
  `${playable[alias]?.pictures ? folder : '/cdn/tavr/app/rules'}/${alias}-${step}.svg`;

const width = 600;
const ground =
  '<defs><radialGradient id="bg" cy=".45" r=".8"><stop stop-color="#fff3b8"/><stop offset="1" stop-color="#fdd02a"/></radialGradient></defs>' +
  '<rect width="600" height="600" rx="40" fill="url(#bg)"/>' +
  '<path d="M0 500Q300 440 600 500V560A40 40 0 0 1 560 600H40A40 40 0 0 1 0 560Z" fill="#f5b91d" opacity=".6"/>';

type Icons = Record<string, { body: string }>;

/** One sign of a row: an icon by its name, or a tile with a letter. "_" is an empty tile, "*e" a highlighted one. */
function drawSign(sign: string, size: number, icons: Icons) {
  const icon = icons[sign];
  if (icon) return `<g transform="scale(${size / 32})">${icon.body}</g>`;
  const isLit = sign.length > 1;
  const tile = (y: number, style: string) =>
    `<rect y="${y}" width="${size}" height="${size}" rx="${size / 5}" ${style}/>`;
  const letter = sign === '_' ? '' : sign.replace('*', '');
  return (
    tile(size / 13, 'fill="#b98a1e" opacity=".25"') +
    tile(0, isLit ? 'fill="#4a3620"' : `fill="#fff" opacity="${letter ? 1 : 0.45}"`) +
    `<text x="${size / 2}" y="${size * 0.74}" font-size="${size * 0.7}" fill="${isLit ? '#fdd02a' : '#3b2c14'}" text-anchor="middle" font-weight="700" font-family="system-ui,sans-serif">${letter}</text>`
  );
}

/** Draws rows of signs one below the other, centred. */
function draw(rows: string[], icons: Icons) {
  const sized = rows.map((row) => {
    const signs = row.split(' ');
    return { signs, size: Math.min(420 / rows.length, 130, 450 / signs.length) };
  });
  const gap = 26;
  let top = (width - sized.reduce((sum, { size }) => sum + size + gap, -gap)) / 2;
  const drawn = sized.map(({ signs, size }) => {
    const step = size * 1.12;
    const left = (width - step * signs.length + size * 0.12) / 2;
    const row = signs.map(
      (sign, place) =>
        `<g transform="translate(${left + place * step} ${top})">${drawSign(sign, size, icons)}</g>`,
    );
    top += size + gap;
    return row.join('');
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${width}">${ground}${drawn.join('')}</svg>`;
}

const drawings = new Map<string, string>();

export async function rulePictureRoutes(app: FastifyInstance) {
  type Asked = FastifyRequest<{ Params: { alias: keyof typeof playable; step: string } }>;
  app.get(`${folder}/:alias-:step.svg`, async ({ params: { alias, step } }: Asked, reply) => {
    const rows = playable[alias]?.pictures?.[Number(step) - 1];
    if (!rows) return reply.callNotFound();
    const name = `${alias}-${Number(step)}`;
    if (!drawings.has(name)) {
      const file = createRequire(import.meta.url).resolve('@iconify-json/fluent-emoji-flat/icons.json');
      const { icons } = JSON.parse(await readFile(file, 'utf8')) as { icons: Icons };
      drawings.set(name, draw(rows, icons));
    }
    return reply
      .type('image/svg+xml')
      .header('cache-control', 'public, max-age=86400')
      .send(drawings.get(name));
  });
}
