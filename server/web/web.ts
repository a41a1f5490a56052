import fastifyStatic from '@fastify/static';
import type { FastifyInstance } from 'fastify';
import type { Panel } from '../desk/panel.ts';

const most = 50;
const letters: string[] = [];

/** What people have written on the page for reports and feedback, the newest first. */
export const lettersPanel: Panel = { name: 'letters', title: 'Reports and feedback', lines: () => letters };

/** The web pages that the app shows or sends friends to. A deployment can replace any of them. */
export const openWebPages = (app: FastifyInstance) =>
  app.register(
    async (web) => {
      web.addHook('onRequest', async (_, reply) => {
        reply.headers({
          'content-security-policy': "default-src 'self'",
          'x-content-type-options': 'nosniff',
        });
      });
      await web.register(fastifyStatic, {
        root: new URL('site', import.meta.url).pathname,
        prefix: '/',
        decorateReply: false,
        cacheControl: false,
      });
      web.post<{ Body: { text?: unknown; contact?: unknown } }>(
        '/feedback',
        { bodyLimit: 20_000 },
        async ({ body }, reply) => {
          const { text, contact } = body ?? {};
          if (typeof text !== 'string' || !text.trim()) return reply.code(400).send();
          letters.unshift(`${text.slice(0, 1000)}${contact ? ` (${String(contact).slice(0, 100)})` : ''}`);
          letters.length = Math.min(letters.length, most);
          return reply.code(204).send();
        },
      );
    },
    { prefix: '/h5' },
  );
