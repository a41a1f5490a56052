import fastifyStatic from '@fastify/static';
import type { FastifyInstance } from 'fastify';
import { accountOf } from '../accounts/accounts.ts';
import { resultsOf } from '../assessment/results.ts';
import { keepLetter } from './letters.ts';

/** The web pages that the app embeds or links to. A deployment can replace each of them. */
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
        root: new URL('site', import.meta.url),
        prefix: '/',
        decorateReply: false,
        cacheControl: false,
      });
      web.get('/results', async ({ headers }) => {
        const user = accountOf(headers.authorization)?.info;
        if (!user) return {};
        const { id, user_name, username, school_name } = user;
        return { name: user_name || username, school: school_name, done: resultsOf(id) };
      });
      web.post<{ Body: { text?: unknown; contact?: unknown } }>(
        '/feedback',
        { bodyLimit: 20_000 },
        async ({ body, headers }, reply) => {
          const { text, contact } = body ?? {};
          if (typeof text !== 'string' || !text.trim()) return reply.code(400).send();
          const letter = `${text.slice(0, 1000)}${contact ? ` (${String(contact).slice(0, 100)})` : ''}`;
          keepLetter(letter, accountOf(headers.authorization)?.info.id);
          return reply.code(204).send();
        },
      );
    },
    { prefix: '/h5' },
  );
