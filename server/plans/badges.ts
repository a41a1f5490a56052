import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { SeriesBadge } from '../../contract/records/plan.ts';
import { countsAsPunch, punchesOf, type Punch } from './efforts.ts';
import { momentOf } from '../dates.ts';

interface Series {
  steps: number[];
  title: (step: number) => string;
  info: (step: number) => string;
  colour: string;
  /** The progress in this series that a punch brings. */
  gain: (punch: Punch, index: number, punches: Punch[]) => number;
}

const series: Record<string, Series> = {
  days: {
    steps: [3, 7, 21, 50, 100, 200],
    title: (days) => `坚持${days}天`,
    info: (days) => `累计打卡${days}天，奖励一张补卡券。`,
    colour: '#ff9a4d',
    gain: ({ day }, index, punches) =>
      punches.findIndex((one) => one.day.date === day.date) === index ? 1 : 0,
  },
  words: {
    steps: [50, 200, 500, 1000, 2000, 3500],
    title: (words) => `拼对${words}词`,
    info: (words) => `打卡时累计拼对${words}个单词，奖励一张补卡券。`,
    colour: '#2fa8e0',
    gain: ({ right, day }) => day.counted ?? right,
  },
  perfect: {
    steps: [1, 5, 15, 40, 100],
    title: (times) => `全对${times}次`,
    info: (times) => `打卡时${times}次全部拼对，奖励一张补卡券。`,
    colour: '#7a6ff0',
    gain: (punch) => (punch.wrong === 0 && countsAsPunch(punch) ? 1 : 0),
  },
};

const folder = '/cdn/tavr/app/badge';

/** All badges. Those that the pupil has earned have the time at which this happened. */
export function badgesOf(pupil: number): SeriesBadge[] {
  const punches = punchesOf(pupil).filter(({ day }) => !day.isRepeat);
  return Object.entries(series).flatMap(([badgeType, { steps, title, info, gain }], place) => {
    let reached = 0;
    const progress = punches.map((punch, index) => (reached += gain(punch, index, punches)));
    return steps.map((step, index) => {
      const earnedWith = punches[progress.findIndex((count) => count >= step)];
      return {
        id: 100 * (place + 1) + index,
        badgeType,
        title: title(step),
        isLight: earnedWith ? 1 : 0,
        imgUrl: `${folder}/${badgeType}-${step}-`,
        badgeInfo: info(step),
        createTime: earnedWith ? momentOf(earnedWith.at) : '',
      };
    });
  });
}

/** Each badge brings a make-up card, and each day that is made up costs one. */
export const cardsOf = (pupil: number) =>
  badgesOf(pupil).filter(({ isLight }) => isLight).length -
  punchesOf(pupil).filter(({ day }) => day.isMadeUp).length;

function draw(step: number, colour: string, isLit: boolean) {
  const [edge, ground, ink] = isLit ? ['#fdd02a', colour, '#fff'] : ['#e4ddd0', '#f4efe6', '#b9ae9c'];
  const petals = Array.from(
    { length: 12 },
    (_, index) => `<circle cx="100" cy="26" r="18" transform="rotate(${index * 30} 100 100)"/>`,
  );
  const size = step > 999 ? 46 : 60;
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200"><g fill="${edge}">${petals.join('')}</g>` +
    `<circle cx="100" cy="100" r="74" fill="${ground}" stroke="#fff" stroke-width="6"/>` +
    `<path d="M100 42l6 12 13 2-9 9 2 13-12-6-12 6 2-13-9-9 13-2z" fill="${edge}"/>` +
    `<text x="100" y="${104 + size / 2}" font-size="${size}" font-weight="700" fill="${ink}" text-anchor="middle" font-family="system-ui,sans-serif">${step}</text></svg>`
  );
}

/** The app appends "on.png" or "off.png" to a badge's address, but gets an SVG. Browsers go by the content type. */
export async function badgeRoutes(app: FastifyInstance) {
  type Asked = FastifyRequest<{ Params: { type: string; step: string; state: string } }>;
  app.get(`${folder}/:type-:step-:state.png`, async ({ params: { type, step, state } }: Asked, reply) => {
    const one = Object.hasOwn(series, type) ? series[type] : undefined;
    if (!one?.steps.includes(Number(step))) return reply.callNotFound();
    return reply
      .type('image/svg+xml')
      .header('cache-control', 'public, max-age=86400')
      .send(draw(Number(step), one.colour, state === 'on'));
  });
}
