import type { FastifyInstance, FastifyRequest } from 'fastify';

const folder = '/cdn/tavr/app/level';

/** The light and the dark colour of each level's medal. */
const metals = [
  ['#f0b07a', '#b96a33'],
  ['#eef2f6', '#9aa9b8'],
  ['#ffe680', '#e0a100'],
  ['#c9f0ea', '#4fa79b'],
  ['#bfe3ff', '#3b86d8'],
  ['#e6c8ff', '#8a4fd0'],
];

export const medalOf = (level: number) => `${folder}/${level}.svg`;

const star = 'M100 58l12.6 25.6 28.2 4.1-20.4 19.9 4.8 28.1-25.2-13.3-25.2 13.3 4.8-28.1-20.4-19.9 28.2-4.1z';

/** A cell of the hive with a star in it; the highest level has a crown. */
function draw([light, dark]: string[], isHighest: boolean) {
  const cell = (scale: number, style: string) =>
    `<path d="M100 14L175 57V143L100 186L25 143V57Z" transform="translate(100 100) scale(${scale}) translate(-100 -100)" stroke-linejoin="round" ${style}/>`;
  const crown =
    '<path d="M66 34L60 2l22 14L100-4l18 20 22-14-6 32z" fill="#ffd02e" stroke="#b97a00" stroke-width="4" stroke-linejoin="round"/>';
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 -10 200 210">` +
    cell(1, `fill="${dark}" stroke="${dark}" stroke-width="14"`) +
    cell(0.86, `fill="${light}" stroke="${light}" stroke-width="10"`) +
    cell(0.7, `fill="${dark}" opacity=".28"`) +
    `<path d="${star}" fill="#fff" stroke="${dark}" stroke-width="6" stroke-linejoin="round"/>` +
    `${isHighest ? crown : ''}</svg>`
  );
}

export async function medalRoutes(app: FastifyInstance) {
  app.get(
    `${folder}/:level.svg`,
    async ({ params }: FastifyRequest<{ Params: { level: string } }>, reply) => {
      const metal = metals[Number(params.level) - 1];
      if (!metal) return reply.callNotFound();
      return reply
        .type('image/svg+xml')
        .header('cache-control', 'public, max-age=86400')
        .send(draw(metal, metal === metals.at(-1)));
    },
  );
}
